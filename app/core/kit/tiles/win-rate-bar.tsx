import { clamp } from '#shared/lib/numbers';
import { styleVariables } from '../style-variables';
import './win-rate-bar.css';

interface WinRateBarProps {
  /** From 0 to 100. */
  percent: number;
  /** One colour for the whole bar. Default: a colour that depends on the rate. */
  color?: string;
}

/** A thin bar below a win rate. Screen readers ignore it, so show the rate as text, too. */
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
