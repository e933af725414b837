import { clamp } from '#shared/lib/numbers';
import { useHeldPress } from './use-held-press';
import './stepper.css';

interface StepperProps {
  label: string;
  /** The text of the decrease button. */
  minus?: '-' | '−';
  value: number;
  min?: number;
  max?: number;
  onChange: (value: number) => void;
}

/** A number field with large − and + buttons, for players who have only one hand free. */
export function Stepper({ label, minus = '-', value, min = 0, max = Infinity, onChange }: StepperProps) {
  const step = (by: 1 | -1) => () => onChange(clamp(value + by, min, max));
  const less = useHeldPress(step(-1));
  const more = useHeldPress(step(1));
  return (
    <fieldset className="qlmr-stepper" aria-label={label}>
      <span className="qlmr-stepper__label" aria-hidden="true">
        {label}
      </span>
      <button type="button" className="qlmr-btn" aria-label="Less" {...less}>
        {minus}
      </button>
      <output>{value}</output>
      <button type="button" className="qlmr-btn" aria-label="More" {...more}>
        +
      </button>
    </fieldset>
  );
}
