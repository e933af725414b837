import { clamp } from '#shared/lib/numbers';
import './stepper.css';

interface StepperProps {
  label: string;
  value: number;
  min?: number;
  max?: number;
  onChange: (value: number) => void;
}

/** A number that is changed with one hand while the other holds dice. */
export function Stepper({ label, value, min = 0, max = Infinity, onChange }: StepperProps) {
  const step = (by: 1 | -1) => onChange(clamp(value + by, min, max));
  return (
    <fieldset className="qlmr-stepper" aria-label={label}>
      <span aria-hidden="true">{label}</span>
      <button type="button" className="qlmr-btn" aria-label="Less" onClick={() => step(-1)}>
        −
      </button>
      <output>{value}</output>
      <button type="button" className="qlmr-btn" aria-label="More" onClick={() => step(1)}>
        +
      </button>
    </fieldset>
  );
}
