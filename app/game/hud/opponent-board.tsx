import { type ReactNode, useRef } from 'react';
import type { GamePlayer } from '#shared/api/game-state';
import type { TableView } from '../room/table-view';
import { OpponentViewControls } from './opponent-view-controls';
import { PeerBoard } from './peer-board';

interface OpponentBoardProps {
  view: TableView;
  opponent: GamePlayer | null;
  label: ReactNode;
  isFeedCut?: boolean;
}

/** The table on the other side, unless the player has had enough of it. */
export function OpponentBoard({ view, opponent, label, isFeedCut }: OpponentBoardProps) {
  const panel = useRef<HTMLDivElement>(null);
  const { remote, voice, isPeerConnected, reconnectState } = view.media;
  if (isFeedCut) {
    return (
      <div className="qlmr-board">
        <div className="qlmr-board__wait" role="status">
          <strong className="is-lost">Feed Cut</strong>
          <p>Opponent camera feed has been disabled</p>
        </div>
      </div>
    );
  }
  return (
    <PeerBoard
      ref={panel}
      side="magenta"
      stream={remote}
      isConnected={isPeerConnected}
      name={opponent?.displayName}
      label={opponent && label}
      vacancy="Waiting for opponent..."
      transform={view.remoteTransform}
      {...{ voice, reconnectState }}
    >
      <OpponentViewControls view={view.opponentView} onToggle={view.toggleOpponentView} panel={panel} />
    </PeerBoard>
  );
}
