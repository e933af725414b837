import { exactPctOf } from '#shared/stats/measures';
import './share-bar.css';

interface ShareBarProps {
  parts: readonly { value: number; color: string }[];
  /** What fills the whole bar. */
  of: number;
}

/** Figures as lengths, beside the numbers themselves. */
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
