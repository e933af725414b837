/*
 * Renders the results per faction as a table, or a notice if there are none. Rows are sorted on
 * each render by games played, and factions with equal counts are ordered by name.
 */
import type { FactionStats } from '#shared/api/leaderboard';
import { pickLabelFor } from '#shared/factions/factions';
import type { GameType } from '#shared/games/game-types';
import { alphabetical, mostFirst, sortedBy } from '#shared/lib/sorting';
import { NothingYet } from '../kit/nothing-yet';
import { factionViewLabel } from '../views';
import './faction-table.css';

interface FactionTableProps {
  game: GameType;
  factions: readonly FactionStats[];
}

/** The results of each faction over all players. */
export function FactionTable({ game, factions }: FactionTableProps) {
  if (factions.length === 0) {
    // The notice takes its noun from the label of the game's faction view, in lower case to fit
    // into the sentence.
    return <NothingYet>No {factionViewLabel(game).toLowerCase()} recorded yet</NothingYet>;
  }
  // The first heading falls back to "Faction" for a game without a pick label. A faction with 0
  // games stays in the table, with a dash instead of a win rate.
  return (
    <table className="qlmr-table qlmr-faction-table">
      <thead>
        <tr>
          <th>{pickLabelFor(game) ?? 'Faction'}</th>
          <th className="is-number">Games</th>
          <th className="is-number">W-L</th>
          <th className="is-number">Win Rate</th>
        </tr>
      </thead>
      <tbody>
        {sortedBy(factions, mostFirst('gamesPlayed'), alphabetical('name')).map(
          ({ slug, name, gamesPlayed, wins, losses, winRate }) => (
            <tr key={slug}>
              <td>
                <strong>{name}</strong>
              </td>
              <td className="is-number">{gamesPlayed}</td>
              <td className="is-number">
                <b className="is-won">{wins}</b>-<b className="is-lost">{losses}</b>
              </td>
              <td className="is-number">{gamesPlayed > 0 ? `${winRate}%` : '—'}</td>
            </tr>
          ),
        )}
      </tbody>
    </table>
  );
}
