/*
 * Draws the two tables of a match from one `TableView`: the opponent's with `remoteTransform` and
 * controls for how it is viewed, the player's own with `localTransform` and the camera menu. Both
 * take their streams from `view.media` and hold no state but a ref to their panel.
 */
import { type ReactNode, useRef } from 'react';
import type { GamePlayer } from '#shared/api/game-state';
import { StreamVideo } from '../../media/stream-video';
import type { TableView } from '../room/table-view';
import { BoardVideoTile } from './board-video-tile';
import { LocalCameraMenu } from './local-camera-menu';
import { OpponentViewControls } from './opponent-view-controls';
import { TableCalls } from './table-calls';

interface OpponentBoardProps {
  view: TableView;
  /**
   * Null while nobody is there. The label is then left out too, since `opponent && label` gives
   * null.
   */
  opponent: GamePlayer | null;
  label: ReactNode;
  isFeedCut?: boolean;
}

/** The opponent's table, and their voice. */
export function OpponentBoard({ view, opponent, label, isFeedCut }: OpponentBoardProps) {
  // Passed on as a ref, because the element doesn't exist yet during the first render. The
  // controls read it later, on a click.
  const panel = useRef<HTMLDivElement>(null);
  const { media } = view;
  return (
    <BoardVideoTile
      ref={panel}
      side="magenta"
      stream={media.remote}
      voice={media.voice}
      label={opponent && label}
      isConnected={media.isPeerConnected}
      reconnectState={media.reconnectState}
      peerName={opponent?.displayName}
      vacancy="Waiting for opponent..."
      transform={view.remoteTransform}
      isFeedCut={isFeedCut}
    >
      <OpponentViewControls view={view.opponentView} onToggle={view.toggleOpponentView} panel={panel} />
    </BoardVideoTile>
  );
}

/** The player's own table, with what is asked of them. */
export function OwnBoard({ view, name }: { view: TableView; name: ReactNode }) {
  // Set on the outermost element, so the name, the menu and the calls lie within the panel that is
  // handed to the menu.
  const panel = useRef<HTMLDivElement>(null);
  const { media } = view;
  return (
    <div ref={panel} className="qlmr-board is-cyan">
      <StreamVideo stream={media.local} style={{ transform: view.localTransform }} />
      <span className="qlmr-board__name">{name}</span>
      <LocalCameraMenu panel={panel} isMuted={media.isMuted} onToggleMute={media.toggleMute} />
      <TableCalls />
    </div>
  );
}
