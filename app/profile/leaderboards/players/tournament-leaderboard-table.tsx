/*
 * Lists the players of the online tournaments, or a notice if there are none. Each row goes to
 * `BoardLine` unchanged, with the match count in the slot after the win rate.
 */
import type { TournamentLeaderboardRow } from '#shared/api/rankings';
import { NothingYet } from '../kit/nothing-yet';
import { BoardFigure, BoardLine } from './board-line';

interface TournamentLeaderboardTableProps {
  rows: readonly TournamentLeaderboardRow[];
  myId: string | null;
}

export function TournamentLeaderboardTable({ rows, myId }: TournamentLeaderboardTableProps) {
  if (rows.length === 0) {
    return (
      <NothingYet title="No online tournament results yet">
        Ranks players by wins across networked (webcam) tournament matches
      </NothingYet>
    );
  }
  // Nothing is sorted here: both the order and the rank numbers are taken from the rows.
  return (
    <div>
      <p className="qlmr-ranking__note">Ranked by wins in online networked tournaments (webcam play).</p>
      <ol className="qlmr-ranking__lines">
        {rows.map((row) => (
          <BoardLine key={row.playerId} player={row} myId={myId}>
            <BoardFigure value={row.gamesPlayed} label="Matches" />
          </BoardLine>
        ))}
      </ol>
    </div>
  );
}
