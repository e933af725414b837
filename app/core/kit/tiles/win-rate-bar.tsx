import { clamp } from '#shared/lib/numbers';
import { styleVariables } from '../style-variables';
import './win-rate-bar.css';

interface WinRateBarProps {
  /** From 0 to 100. */
  percent: number;
  /** A colour for the whole bar in place of the usual ones. */
  color?: string;
}

/** A thin bar below a rate that is written out beside it. */
export function WinRateBar({ percent, color }: WinRateBarProps) {
  const filled = `${clamp(percent, 0, 100)}%`;
  return (
    <span
      className="qlmr-rate-bar"
      style={styleVariables({ '--filled': filled, ...(color && { '--fill': color }) })}
      aria-hidden="true"
    />
  );
}
