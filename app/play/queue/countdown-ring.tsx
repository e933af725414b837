import './countdown-ring.css';

const RADIUS = 44;
const CIRCUMFERENCE = 2 * Math.PI * RADIUS;

interface CountdownRingProps {
  seconds: number;
  total: number;
  /** The accessible name. */
  label?: string;
}

/** The remaining seconds, with a ring that shows their share of the total. */
export function CountdownRing({ seconds, total, label = 'Seconds left' }: CountdownRingProps) {
  const share = total > 0 ? Math.min(1, seconds / total) : 0;
  return (
    <svg className="qlmr-countdown" viewBox="0 0 100 100" role="timer" aria-label={label}>
      <circle cx="50" cy="50" r={RADIUS} />
      <circle
        className="qlmr-countdown__rest"
        cx="50"
        cy="50"
        r={RADIUS}
        strokeDasharray={`${share * CIRCUMFERENCE} ${CIRCUMFERENCE}`}
      />
      <text x="50" y="50">
        {seconds}
      </text>
    </svg>
  );
}
