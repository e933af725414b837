/*
 * Renders one page of ranked players as a table whose columns depend on the game. Three flags,
 * worked out once per render, switch the win rate, deck and hero columns on or off. The header and
 * the body read the same flags, and each row combines the shared player cell with the deck cell or
 * the hero strip. Ranks come from the data, so they continue correctly on later pages.
 */
import type { LeaderboardRow } from '#shared/api/rankings';
import type { GameFormat } from '#shared/formats/format-table';
import type { GameType } from '#shared/games/game-types';
import { hasHeroes } from '#shared/games/has-heroes';
import { RATING_LABEL } from '#shared/games/rating';
import { classNames } from '#shared/lib/class-names';
import { leaderboardShowsWinRate, topHeroesOf } from '#shared/stats/leaderboard';
import { HeroStrip } from '../../../content/heroes/portraits/hero-strip';
import { PlacementBadge } from '../../pieces/placement-badge';
import { winRateColor } from '../../pieces/win-rate-tones';
import { NothingYet } from '../kit/nothing-yet';
import { hasDeckBoards } from '../views';
import { FavoriteDeckCell } from './favorite-deck-cell';
import { PlayerCell, ProfileWay } from './player-cell';
import './board.css';

/**
 * Indexed by rank minus 1. Its length also decides which ranks get a badge instead of a number.
 */
const RANK_MEDALS = ['🥇', '🥈', '🥉'];

/** The number of rows whose heroes are rendered immediately. More don't fit into the window. */
const DRAWN_AT_ONCE = 3;

interface RankedPlayersTableProps {
  game: GameType;
  rows: readonly LeaderboardRow[];
  myId: string | null;
  /**
   * Passed through to the deck cells, which call it with the key of the clicked deck.
   */
  onOpenDeck: (key: string) => void;
  /** The format by which the players are ranked, or null for all. */
  format: GameFormat | null;
}

/** The ranked players, by their results online. */
export function RankedPlayersTable({ game, rows, myId, onOpenDeck, format }: RankedPlayersTableProps) {
  // An empty list has two meanings. With a format, players may exist but none has enough games in
  // it, so the text names the format.
  if (rows.length === 0) {
    return (
      <NothingYet>
        {format ? `No player has 5 games in ${format.name} yet` : 'No matches played yet'}
      </NothingYet>
    );
  }
  // Heroes and decks exclude each other, because `hasDeckBoards` is false for every game with
  // heroes. A table therefore never has both columns.
  const isHeroGame = hasHeroes(game);
  const hasDecks = hasDeckBoards(game);
  const hasWinRate = leaderboardShowsWinRate(game);
  // Each optional header cell has a body cell under the same condition and in the same position.
  // Change both together, or the columns no longer line up.
  return (
    <div>
      {format && <p className="qlmr-ranking__note">Ranked by record in {format.name} (min 5 games)</p>}
      <table className={classNames('qlmr-table qlmr-ranking', hasDecks && 'has-decks')}>
        <thead>
          <tr>
            <th>
              <span className="qlmr-unseen">Rank</span>
            </th>
            <th>Player</th>
            <th className="is-number">{RATING_LABEL}</th>
            <th className="is-number">W-L</th>
            {hasWinRate && <th className="is-number">Win Rate</th>}
            <th className="qlmr-ranking__games is-number">Games</th>
            {hasDecks && <th>Favorite Deck</th>}
            {isHeroGame && <th className="qlmr-ranking__heroes">Top 5 Heroes</th>}
            <td className="qlmr-ranking__more" />
          </tr>
        </thead>
        <tbody>
          {rows.map((row, index) => {
            // `myId` can be null, which equals no player id, so then no row is marked as own.
            const isMe = row.playerId === myId;
            // The medal style follows `row.rank`, but `isWanted` follows the position on the page.
            // On a second page, the first three rows still draw their heroes at once although none
            // of them has a medal. The colour of the win rate is computed from wins and losses,
            // while the number itself comes from the row and reads 0% if it is null.
            return (
              <tr
                key={row.playerId}
                className={classNames('qlmr-ranked-player', row.rank <= 3 && 'is-medal', isMe && 'is-own')}
              >
                <td className="qlmr-ranking__rank">
                  <Rank rank={row.rank} />
                </td>
                <td>
                  <PlayerCell player={row} isMe={isMe} rank={row.rank} />
                </td>
                <td className="is-number">
                  <strong>{row.skillRating}</strong>
                </td>
                <td className="is-number">
                  {row.wins}–{row.losses}
                </td>
                {hasWinRate && (
                  <td className="is-number" style={{ color: winRateColor(row.wins, row.losses) }}>
                    {row.winRate ?? 0}%
                  </td>
                )}
                <td className="qlmr-ranking__games is-number">{row.gamesPlayed}</td>
                {hasDecks && (
                  <td>
                    <FavoriteDeckCell game={game} deck={row.favoriteDeck} onOpenDeck={onOpenDeck} />
                  </td>
                )}
                {isHeroGame && (
                  <td className="qlmr-ranking__heroes">
                    <ProfileWay playerId={row.playerId}>
                      <HeroStrip
                        characters={topHeroesOf(row.topCharacters)}
                        size="sm"
                        isWanted={index < DRAWN_AT_ONCE}
                      />
                    </ProfileWay>
                  </td>
                )}
                <td className="qlmr-ranking__more" aria-hidden="true">
                  ›
                </td>
              </tr>
            );
          })}
        </tbody>
      </table>
    </div>
  );
}

/** The medals are only for screen readers, because some computers have no font for them. */
function Rank({ rank }: { rank: number }) {
  // Rank 1 reads index 0 and rank 3 index 2. Rank 4 finds nothing and falls through to "#4".
  const medal = RANK_MEDALS[rank - 1];
  if (!medal) return `#${rank}`;
  // The badge is hidden from screen readers, so that the rank isn't announced twice.
  return (
    <>
      <span className="qlmr-unseen">{medal}</span>
      <span aria-hidden="true">
        <PlacementBadge placement={rank} />
      </span>
    </>
  );
}
