/*
 * Draws the card of one format with its players and their trend, tracked decks, top player and a
 * button to its leaderboard. It keeps no state and loads nothing: the row, the trend and the
 * action of the button come from `Formats`.
 */
import type { FormatStatsRow } from '#shared/api/deck-meta';
import type { GameType } from '#shared/games/game-types';
import { TicketButton } from '../../../core/kit/buttons/ticket-button';
import { GameGlyph } from '../../../core/kit/icons/game-glyph';
import { styleVariables } from '../../../core/kit/style-variables';
import { PlayerCell } from '../players/player-cell';
import { type FormatTrend, PlayerDeltaBadge } from './player-delta-badge';

/** The difference between the hues of neighbouring cards. */
const HUE_STEP = 35;

interface FormatCardProps {
  format: FormatStatsRow;
  game: GameType;
  /**
   * Position in the grid, starting at 0. It only determines the hue of the card.
   */
  index: number;
  /** The most common format of the game. */
  isActive: boolean;
  trend: FormatTrend | undefined;
  onView: () => void;
}

export function FormatCard({ format, game, index, isActive, trend, onView }: FormatCardProps) {
  // `decksTracked` is shown only for a `constructed` format and replaced by a dash for others, so
  // a visible 0 belongs to a format with constructed decks.
  const { name, players, constructed, decksTracked, topPlayer } = format;
  // The hue follows the position and not the format: card 0 turns by 0deg, card 1 by 35deg and
  // card 10 by 350deg. Card 11 gets 385deg, which equals 25deg, so the second round doesn't repeat
  // the hues of the first.
  return (
    <section className="qlmr-format-card" style={styleVariables({ '--turn': `${index * HUE_STEP}deg` })}>
      <header>
        <GameGlyph gameType={game} name="none" />
        <h2>{name}</h2>
        {isActive && <TicketButton size="xs">ACTIVE</TicketButton>}
      </header>
      <dl>
        <div>
          <dt>Total Players</dt>
          <dd>
            {players} <PlayerDeltaBadge trend={trend} />
          </dd>
        </div>
        <div>
          <dt>Decks Tracked</dt>
          <dd>{constructed ? decksTracked : '—'}</dd>
        </div>
      </dl>
      {topPlayer ? (
        <PlayerCell player={topPlayer}>
          <small>
            {topPlayer.record.wins}–{topPlayer.record.losses} · Top rated
          </small>
        </PlayerCell>
      ) : (
        <em>No qualifying player yet</em>
      )}
      <button type="button" className="qlmr-btn" onClick={onView}>
        View Leaderboard
      </button>
    </section>
  );
}
