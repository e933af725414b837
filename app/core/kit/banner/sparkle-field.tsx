import { classNames } from '#shared/lib/class-names';
import './sparkle-field.css';

const TONES = { gold: '#F2C125', teal: '#00B8CC', magenta: '#FF3DA6', cream: '#FFF7E6' } as const;

interface SparkleFieldProps {
  tone?: keyof typeof TONES;
  count?: number;
  className?: string;
}

/** Dots scattered over the positioned parent element. Their places are the same in every render. */
export function SparkleField({ tone = 'gold', count = 6, className }: SparkleFieldProps) {
  return (
    <span
      className={classNames('qlmr-sparkles', className)}
      style={{ color: TONES[tone] }}
      aria-hidden="true"
    >
      {Array.from({ length: count }, (_, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: a dot depends on its index only.
        <i key={index} style={sparkle(index)} />
      ))}
    </span>
  );
}

function sparkle(index: number) {
  const size = 3 + noise(5 * index + 3);
  return {
    top: `${100 * noise(3 * index + 1)}%`,
    left: `${100 * noise(7 * index + 2)}%`,
    width: size,
    height: size,
    opacity: 0.25 + 0.55 * noise(11 * index + 4),
  };
}

/** A pseudo-random number from 0 to 1 that is always the same for a seed. */
function noise(seed: number): number {
  const value = Math.sin(seed * 999.7) * 10_000;
  return value - Math.floor(value);
}
