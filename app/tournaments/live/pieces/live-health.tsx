import './live-health.css';

interface LiveHealthProps {
  /** The name of the player. */
  name: string;
  hp?: number;
  maxHp?: number;
}

/** The health of a player in a running match. The bar is empty if it is unknown. */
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
