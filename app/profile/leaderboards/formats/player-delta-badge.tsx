/*
 * Draws the trend of a format as a small badge, or nothing if there is no change to tell.
 */
import type { playerCountDeltas } from '#shared/stats/deck-meta';
import './formats.css';

export type FormatTrend = ReturnType<typeof playerCountDeltas>[number];

/** The change in the number of players since the previous period. */
export function PlayerDeltaBadge({ trend }: { trend: FormatTrend | undefined }) {
  // A missing trend ends up like one with a null `deltaPct` and shows nothing. `isNew` is tested
  // first, so it wins over a percentage. Only a rise needs an added sign: 12 becomes "+12%", while
  // -5 already reads "-5%".
  const { deltaPct = null, isNew = false } = trend ?? {};
  if (isNew) return <b className="qlmr-player-delta is-new">new</b>;
  if (deltaPct === null) return null;
  if (deltaPct === 0) return <span className="qlmr-player-delta">0%</span>;
  return deltaPct > 0 ? (
    <b className="qlmr-player-delta is-up">+{deltaPct}%</b>
  ) : (
    <b className="qlmr-player-delta is-down">{deltaPct}%</b>
  );
}
