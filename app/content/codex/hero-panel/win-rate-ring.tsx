/*
 * Draws the win rate as an arc of a circle, with the rate and the number of games as text.
 */
import { round1 } from '#shared/lib/numbers';
import { countText } from '#shared/lib/texts';
import './win-rate-ring.css';

const RADIUS = 42;
const CIRCUMFERENCE = 2 * Math.PI * RADIUS;

interface WinRateRingProps {
  /** In percent. */
  winRate: number;
  gamesPlayed: number;
}

export function WinRateRing({ winRate, gamesPlayed }: WinRateRingProps) {
  // The length of the arc along the outline: 50% gives 131.95 of 263.89. The gap that follows is
  // as long as the whole circle, so the dash isn't repeated.
  const dash = (winRate / 100) * CIRCUMFERENCE;
  return (
    <div className="qlmr-ring" data-result={winRate >= 50 ? 'win' : 'loss'}>
      <svg viewBox="0 0 100 100" aria-hidden="true">
        <circle cx="50" cy="50" r={RADIUS} />
        <circle
          className="qlmr-ring__arc"
          cx="50"
          cy="50"
          r={RADIUS}
          strokeDasharray={`${dash.toFixed(2)} ${CIRCUMFERENCE.toFixed(2)}`}
        />
      </svg>
      <p className="qlmr-ring__rate">
        <b>{round1(winRate)}%</b> WR
      </p>
      <p className="qlmr-ring__games">{countText(gamesPlayed, 'game')}</p>
    </div>
  );
}
