/*
 * Shows one opponent's board while keeping the other players audible. The peers' streams come from
 * `view.media`, the opponent's camera settings from the table store, and the host's cuts from the
 * live tournament. `PeerBoard` gets the picture and voice of the opponent shown; each other peer
 * gets an `OpponentVoice` without a picture.
 */
import { type ReactNode, useRef } from 'react';
import type { GamePlayer } from '#shared/api/game-state';
import { composeVideoTransform } from '../../media/view/opponent-view';
import { useLiveTournamentStore } from '../../tournaments/live/live-tournament-store';
import { useTableStore } from '../room/table-store';
import type { TableView } from '../room/table-view';
import { mediaOf } from '../room/use-table-media';
import { OpponentViewControls } from './opponent-view-controls';
import { OpponentVoice } from './opponent-voice';
import { PeerBoard } from './peer-board';

interface OpponentBoardProps {
  view: TableView;
  opponent: GamePlayer | null;
  label: ReactNode;
  /**
   * Replaces the whole board with a notice. A cut found in the tournament store, `isCutByHost`,
   * only adds a line on top of the board.
   */
  isFeedCut?: boolean;
}

/** The opponent's board, or a notice if the player has cut their feed. */
export function OpponentBoard({ view, opponent, label, isFeedCut }: OpponentBoardProps) {
  const panel = useRef<HTMLDivElement>(null);
  const camera = useTableStore(({ cameras }) => cameras.get(opponent?.id ?? ''));
  // Without a live tournament this is false.
  const isCutByHost = useLiveTournamentStore(
    ({ tournament }) => tournament?.cutPlayers.includes(opponent?.id ?? '') ?? false,
  );
  // The opponent's own voice goes to `PeerBoard`, so the list below skips it. With peers A, B and
  // C and A on show, it holds players for B and C, and `false` for A, which React doesn't draw.
  const { board, voice, isConnected, reconnectState } = mediaOf(view.media, opponent);
  // With more than two players only one board is shown, but all voices must be heard.
  const otherVoices = [...view.media.peers].map(
    ([id, { voice }]) => id !== opponent?.id && <OpponentVoice key={id} voice={voice} />,
  );
  // Has to stay below the hooks, which React needs to run in the same order on every render.
  if (isFeedCut) {
    return (
      <div className="qlmr-board">
        {otherVoices}
        <div className="qlmr-board__wait" role="status">
          <strong className="is-lost">Feed Cut</strong>
          <p>Opponent camera feed has been disabled</p>
        </div>
      </div>
    );
  }
  // The transform joins the opponent's camera settings with the viewer's own choices.
  return (
    <PeerBoard
      ref={panel}
      side="magenta"
      stream={board}
      player={opponent}
      label={opponent && label}
      vacancy="Waiting for opponent..."
      transform={composeVideoTransform(camera, view.opponentView)}
      {...{ voice, isConnected, reconnectState }}
    >
      <div className="qlmr-board__notices" role="status">
        {isCutByHost && <p>The host has cut this feed</p>}
      </div>
      <OpponentViewControls view={view.opponentView} onToggle={view.toggleOpponentView} panel={panel} />
      {otherVoices}
    </PeerBoard>
  );
}
