import './live-health.css';

interface LiveHealthProps {
  /** Whose it is. */
  name: string;
  hp?: number;
  maxHp?: number;
}

/** How a player of a running match stands; an empty bar while nobody knows. */
export function LiveHealth({ name, hp = 0, maxHp = 0 }: LiveHealthProps) {
  return (
    <progress
      className="qlmr-live-health"
      aria-label={`Health of ${name}`}
      max={maxHp || 1}
      value={maxHp ? hp : 0}
    />
  );
}
