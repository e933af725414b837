/*
 * Lists one entry per breakdown row, with its results, average damage and a win rate bar. The rate
 * is used in two forms: winRateText makes the text, while the number from pctOf sets the bar and,
 * through winRateTone, the colour of both texts. The rows keep the order in which they are passed.
 */
import type { GameStatsBreakdown } from '#shared/api/stats';
import { isGameType } from '#shared/games/game-types';
import { round1 } from '#shared/lib/numbers';
import { countText } from '#shared/lib/texts';
import { pctOf } from '#shared/stats/measures';
import { gameDisplayName } from '../../../content/games/game-lookups';
import { HUES } from '../../../content/heroes/hues';
import { SectionHeading } from '../../../core/kit/layout/section-heading';
import { WinRateBar } from '../../../core/kit/tiles/win-rate-bar';
import { winRateTone } from '../../../players/profile-figures';
import { gameAccent } from './game-accents';
import { winRateText } from './game-figures';
import './game-breakdown.css';

/** The statistics that the service provides for each game. */
export function GameBreakdownList({ breakdowns }: { breakdowns: readonly GameStatsBreakdown[] }) {
  return (
    <section>
      <SectionHeading level={2} size="sm">
        By Game
      </SectionHeading>
      <ul>
        {breakdowns.map((row) => {
          // The game type also serves as the key of the list item, so it must be unique among the
          // breakdowns. An absent avgDamagePerMatch is shown as a dash, but a recorded 0 as "0.0".
          const { gameType, gamesPlayed, wins, losses, avgDamagePerMatch } = row;
          const percent = pctOf(wins, gamesPlayed);
          // The tone is the name of a CSS variable without its dashes, so each tone that
          // winRateTone returns needs a variable of that name in the styles.
          const color = `var(--${winRateTone(percent)})`;
          return (
            <li key={gameType} className="qlmr-game-breakdown">
              <header>
                <strong style={{ color: isGameType(gameType) ? gameAccent(gameType) : undefined }}>
                  {gameDisplayName(gameType)}
                </strong>
                <span style={{ color }}>{winRateText(row)}</span>
                <span>{countText(gamesPlayed, 'game')}</span>
              </header>
              <dl>
                <Figure label="Wins" value={wins} color={HUES.green} />
                <Figure label="Losses" value={losses} color={HUES.red} />
                <Figure label="Win Rate" value={winRateText(row)} color={color} />
                <Figure
                  label="Avg Dmg"
                  value={avgDamagePerMatch === undefined ? '—' : round1(avgDamagePerMatch).toFixed(1)}
                />
              </dl>
              <WinRateBar percent={percent} />
            </li>
          );
        })}
      </ul>
    </section>
  );
}

/**
 * Without a color the style stays undefined, and the value takes the colour of the surrounding
 * text.
 */
function Figure({ label, value, color }: { label: string; value: string | number; color?: string }) {
  return (
    <div>
      <dt>{label}</dt>
      <dd style={{ color }}>{value}</dd>
    </div>
  );
}
