import { exactPctOf } from '#shared/stats/measures';
import './share-bar.css';

interface ShareBarProps {
  parts: readonly { value: number; color: string }[];
  /** The value for the full length. */
  of: number;
}

/** A bar beside figures that are also shown as text. Screen readers ignore it. */
export function ShareBar({ parts, of }: ShareBarProps) {
  return (
    <span className="qlmr-share-bar" aria-hidden="true">
      {parts.map(
        ({ value, color }) =>
          value > 0 && <i key={color} style={{ width: `${exactPctOf(value, of)}%`, background: color }} />,
      )}
    </span>
  );
}
