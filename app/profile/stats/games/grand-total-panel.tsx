/*
 * Shows the sum of all games with the best rating, and below it a tile per game that reports a
 * click through onChoose. The total and the tiles both go through GAME_TYPE_ORDER and read their
 * counts with countsIn, so the tiles add up to the total. Ratings and ranks are looked up
 * separately, and a tile can have either of them without the other. The panel keeps no state of
 * its own; which game is chosen is up to the caller.
 */
import { Link } from 'react-router';
import type { PlayerStatsSummary } from '#shared/api/stats';
import type { GameType } from '#shared/games/game-types';
import { RATING_LABEL } from '#shared/games/rating';
import { classNames } from '#shared/lib/class-names';
import { countText } from '#shared/lib/texts';
import { exactPctOf, wholePctOf } from '#shared/stats/measures';
import { ratingOf } from '#shared/stats/skill-rating';
import { GAME_TYPE_ORDER } from '../../../content/games/game-lists';
import { GAME_NAMES } from '../../../content/games/game-names';
import { useIsPackMissing } from '../../../content/games/installed-games';
import { SparkleField } from '../../../core/kit/banner/sparkle-field';
import { TicketButton } from '../../../core/kit/buttons/ticket-button';
import { GameGlyph } from '../../../core/kit/icons/game-glyph';
import { styleVariables } from '../../../core/kit/style-variables';
import { WinRateBar } from '../../../core/kit/tiles/win-rate-bar';
import { BigStat, BigStats } from './big-stat';
import { gameAccent, gameGlow } from './game-accents';
import { countsIn, totalOf, winRateText } from './game-figures';
import './grand-total.css';

interface GrandTotalPanelProps {
  stats: PlayerStatsSummary;
  /**
   * Keyed by game type. A game without an entry gets null in its tile and therefore no rank badge.
   */
  ranks: Readonly<Record<string, number>>;
  onChoose: (game: GameType) => void;
}

/** The sum of all games, and a tile for each of them. */
export function GrandTotalPanel({ stats, ranks, onChoose }: GrandTotalPanelProps) {
  // For an account with an empty byGame, countsIn credits the older results to Dice Throne alone,
  // so they are counted once and not once per game.
  const total = totalOf(stats);
  // Null means that there is no rating, and the ticket is left out. The check compares with null,
  // so a rating of 0 would still be shown.
  const best = ratingOf(stats.player);
  return (
    <>
      <section className="qlmr-grand-total" aria-label="All games">
        <SparkleField tone="teal" count={14} />
        <header>
          <p>All Games · Grand Total</p>
          {best !== null && (
            <TicketButton tone="magenta">
              Best {RATING_LABEL} {best}
            </TicketButton>
          )}
        </header>
        <BigStats>
          <BigStat label="Games Played" value={total.gamesPlayed} />
          <BigStat label="Wins" value={total.wins} color="var(--gold)" />
          <BigStat label="Losses" value={total.losses} color="var(--red)" />
          <BigStat label="Win Rate" value={winRateText(total)} />
        </BigStats>
        <WinRateBar percent={exactPctOf(total.wins, total.gamesPlayed)} />
      </section>
      <ul className="qlmr-grid qlmr-game-tiles">
        {GAME_TYPE_ORDER.map((game) => (
          <GameStatsTile
            key={game}
            game={game}
            counts={countsIn(stats, game)}
            rating={stats.player.skillRatings[game] ?? null}
            rank={ranks[game] ?? null}
            onChoose={() => onChoose(game)}
          />
        ))}
      </ul>
    </>
  );
}

const INSTALL = 'Install this pack in Settings → Game Packs';

/**
 * Null stands for a missing rating or rank: the rating then shows a dash, while the rank badge
 * disappears.
 */
interface GameStatsTileProps {
  game: GameType;
  counts: ReturnType<typeof countsIn>;
  rating: number | null;
  rank: number | null;
  onChoose: () => void;
}

/**
 * A missing pack replaces the results with a link to the library, even if games were played. The
 * name, the rating and the rank stay, and the button still calls onChoose.
 */
function GameStatsTile({ game, counts, rating, rank, onChoose }: GameStatsTileProps) {
  // The hook returns a function that is then asked about this game. The hook call itself must stay
  // at the top level of the component.
  const isMissing = useIsPackMissing()(game);
  const { gamesPlayed, wins, losses } = counts;
  // Calculated for unplayed games too, but shown only if gamesPlayed is above 0.
  const winRate = wholePctOf(wins, gamesPlayed);
  return (
    <li
      className={classNames('qlmr-game-stat', gamesPlayed === 0 && 'is-unplayed')}
      style={styleVariables({ '--accent': gameAccent(game), '--glow': gameGlow(game) })}
      title={isMissing ? INSTALL : undefined}
    >
      <GameGlyph gameType={game} name="none" />
      <div>
        <button type="button" onClick={onChoose}>
          {GAME_NAMES[game]}
        </button>
        {isMissing ? (
          <Link to="/game-library">{INSTALL}</Link>
        ) : (
          <p>
            {gamesPlayed > 0 ? `${countText(gamesPlayed, 'game')} · ${wins}W / ${losses}L` : 'No matches yet'}
          </p>
        )}
        {!isMissing && gamesPlayed > 0 && (
          <p className="qlmr-game-stat__rate">
            <WinRateBar percent={winRate} />
            {winRate}%
          </p>
        )}
      </div>
      <div className="qlmr-game-stat__pills">
        <span className="qlmr-badge qlmr-badge--magenta">Rating {rating ?? '—'}</span>
        {rank !== null && <span className="qlmr-badge qlmr-badge--gold">#{rank}</span>}
      </div>
    </li>
  );
}
