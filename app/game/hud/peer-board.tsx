/*
 * Draws another player's seat: a video tile with their voice and the caller's extras inside it,
 * and a cover that says why there is no picture. `PeerBoard` keeps the props it needs itself and
 * hands the rest to `BoardVideoTile`, together with the `cover` function, which takes a flag for a
 * stopped picture. `cover` combines that flag with the connection, the reconnect state and the
 * seat to choose one message.
 */
import type { ReactNode, Ref } from 'react';
import type { GamePlayer } from '#shared/api/game-state';
import { Spinner } from '../../core/kit/notices/spinner';
import { Avatar } from '../../core/kit/portraits/avatar';
import { MAX_ICE_RESTARTS } from '../../media/peer/recovery';
import { PlayerLink } from '../../players/player-link';
import { useTableStore } from '../room/table-store';
import { BoardVideoTile } from './board-video-tile';
import { FaceIcon } from './device-icons';
import { OpponentVoice } from './opponent-voice';

/** Number of the running reconnect attempt, or 'failed' after the last one. */
export type ReconnectState = number | 'failed';

interface PeerBoardProps {
  ref?: Ref<HTMLDivElement>;
  side: 'magenta' | 'green';
  stream: MediaStream | null;
  voice: MediaStream | null;
  isConnected: boolean;
  reconnectState: ReconnectState | null;
  /** Null or undefined while the seat is empty. */
  player: Pick<GamePlayer, 'id' | 'displayName'> | null | undefined;
  avatarUrl?: string | null;
  label: ReactNode;
  /** Text for an empty seat. */
  vacancy: string;
  transform?: string;
  face?: ReactNode;
  children?: ReactNode;
}

/** Another player's board camera and voice. */
export function PeerBoard(props: PeerBoardProps) {
  // `tile` collects the untouched props, such as `ref`, `side` and `stream`. `isConnected` is
  // taken out because `cover` reads it, so it has to be passed to the tile again below.
  const { voice, isConnected, reconnectState, player, avatarUrl, vacancy, children, ...tile } = props;
  // Undefined for a player with no entry in `cameras`, which the checks below treat as having a
  // camera.
  const hasNoCamera = useTableStore(({ cameras }) => cameras.get(player?.id ?? '')?.isMissing);

  function cover(hasStopped: boolean): ReactNode {
    // Checked before the empty seat, so a failed connection shows even when `player` is null. A
    // player known to have no camera skips this and keeps the "has no camera" text. An attempt
    // number of 0 counts as no reconnect at all.
    if (!isConnected && reconnectState && !hasNoCamera) {
      return reconnectState === 'failed' ? <ConnectionLost /> : <Reconnecting attempt={reconnectState} />;
    }
    if (!player) return <p>{vacancy}</p>;
    const { id, displayName } = player;
    const link = <PlayerLink playerId={id} displayName={displayName} liveSession />;
    // Without a camera problem, the "No picture" text needs both a connection and a stopped
    // picture. Connected with `hasStopped` false still reads "Connecting to".
    return (
      <>
        {avatarUrl ? (
          <Avatar url={avatarUrl} name={displayName} size="lg" />
        ) : (
          <span className="qlmr-board__nobody">
            <FaceIcon />
          </span>
        )}
        {hasNoCamera ? (
          <p>{link} has no camera</p>
        ) : isConnected && hasStopped ? (
          <p>No picture from {link}</p>
        ) : (
          <>
            <p>Connecting to {link}...</p>
            <Spinner />
          </>
        )}
      </>
    );
  }

  return (
    <BoardVideoTile {...tile} isConnected={isConnected} cover={cover}>
      <OpponentVoice voice={voice} />
      {children}
    </BoardVideoTile>
  );
}

/**
 * The button reloads the whole page instead of starting one more attempt, so state held only in
 * memory is lost.
 */
function ConnectionLost() {
  return (
    <>
      <strong className="is-lost">Connection Lost</strong>
      <p>Max retry attempts reached</p>
      <button type="button" className="qlmr-btn" onClick={() => location.reload()}>
        Retry Connection
      </button>
    </>
  );
}

function Reconnecting({ attempt }: { attempt: number }) {
  return (
    <>
      <strong className="is-shaky">Reconnecting...</strong>
      <p>
        Attempt {attempt}/{MAX_ICE_RESTARTS}
      </p>
      <Spinner />
    </>
  );
}
