import { type ReactNode, type Ref, useEffect, useState } from 'react';
import { SECOND_MS } from '#shared/lib/dates';
import { classNames } from '../../core/kit/class-names';
import { Spinner } from '../../core/kit/notices/spinner';
import { Avatar } from '../../core/kit/portraits/avatar';
import { MAX_ICE_RESTARTS } from '../../media/peer/recovery';
import { StreamVideo } from '../../media/stream-video';
import { FaceIcon } from './device-icons';
import { OpponentVoice } from './opponent-voice';
import './board-video-tile.css';

/** The number of the attempt that runs, or that the last one has failed. */
export type ReconnectState = number | 'failed';

interface BoardVideoTileProps {
  ref?: Ref<HTMLDivElement>;
  stream: MediaStream | null;
  voice?: MediaStream | null;
  label: ReactNode;
  side: 'cyan' | 'magenta' | 'green';
  isConnected: boolean;
  reconnectState?: ReconnectState | null;
  /** Whose table it is, unless it is the player's own or nobody sits there yet. */
  peerName?: string;
  peerAvatarUrl?: string | null;
  /** What is said while nobody sits there. */
  vacancy?: string;
  transform?: string;
  isFeedCut?: boolean;
  face?: ReactNode;
  /** What lies above the picture. */
  children?: ReactNode;
}

/** The picture of one player's table, or why there is none. */
export function BoardVideoTile(props: BoardVideoTileProps) {
  const { ref, stream, voice, label, side, isConnected, transform, isFeedCut, face, peerName, children } =
    props;
  if (isFeedCut) {
    return (
      <div ref={ref} className="qlmr-board">
        <div className="qlmr-board__wait" role="status">
          <strong className="is-lost">Feed Cut</strong>
          <p>Opponent camera feed has been disabled</p>
        </div>
      </div>
    );
  }
  return (
    <div ref={ref} className={classNames('qlmr-board', `is-${side}`)}>
      {isConnected && peerName && (
        <p className="qlmr-board__dark" aria-hidden="true">
          No picture from {peerName}
        </p>
      )}
      <StreamVideo stream={stream} style={{ transform }} />
      {voice !== undefined && <OpponentVoice voice={voice} />}
      {isConnected ? <span className="qlmr-board__live">LIVE</span> : <Cover {...props} />}
      {face && <div className="qlmr-board__face">{face}</div>}
      {label && <span className="qlmr-board__name">{label}</span>}
      {children}
    </div>
  );
}

function Cover({
  reconnectState,
  peerName,
  peerAvatarUrl,
  vacancy = 'Waiting for player...',
}: BoardVideoTileProps) {
  if (reconnectState === 'failed') {
    return (
      <div className="qlmr-board__wait" role="status">
        <strong className="is-lost">Connection Lost</strong>
        <p>Max retry attempts reached</p>
        <button type="button" className="qlmr-btn" onClick={() => location.reload()}>
          Retry Connection
        </button>
      </div>
    );
  }
  if (reconnectState) {
    return (
      <div className="qlmr-board__wait" role="status">
        <strong className="is-shaky">Reconnecting...</strong>
        <p>
          Attempt {reconnectState}/{MAX_ICE_RESTARTS}
        </p>
        <Spinner />
      </div>
    );
  }
  return (
    <div className="qlmr-board__wait" role="status">
      {peerName ? (
        <>
          {peerAvatarUrl ? (
            <Avatar url={peerAvatarUrl} name={peerName} size="lg" />
          ) : (
            <span className="qlmr-board__nobody">
              <FaceIcon />
            </span>
          )}
          <Connecting peerName={peerName} />
        </>
      ) : (
        <p>{vacancy}</p>
      )}
    </div>
  );
}

/** By then a player who has a camera is seen. Others, as the service's own, may never be. */
const CONNECTING_MS = 20 * SECOND_MS;

function Connecting({ peerName }: { peerName: string }) {
  const [isLate, setLate] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setLate(true), CONNECTING_MS);
    return () => clearTimeout(timer);
  }, []);
  if (isLate) return <p>No picture from {peerName}</p>;
  return (
    <>
      <p>Connecting to {peerName}...</p>
      <Spinner />
    </>
  );
}
