import { useState } from 'react';
import { clamp } from '#shared/lib/numbers';

interface ClampedNumberInputProps {
  id?: string | undefined;
  ariaLabel: string;
  value: number;
  min: number;
  max: number;
  /** Of the arrows beside the number. */
  step?: number | undefined;
  /** Takes the place of what is no number. */
  fallback: number;
  disabled?: boolean;
  onChange: (value: number) => void;
}

/** A number within bounds. What is typed stays as it is until the field is left. */
export function ClampedNumberInput(props: ClampedNumberInputProps) {
  const { id, ariaLabel, value, min, max, step, fallback, disabled, onChange } = props;
  const [draft, setDraft] = useState<string | null>(null);

  function type(text: string): void {
    setDraft(text);
    const typed = Number.parseInt(text, 10);
    if (typed >= min && typed <= max) onChange(typed);
  }

  function settle(): void {
    if (draft === null) return;
    const typed = Number.parseInt(draft, 10);
    onChange(Number.isNaN(typed) ? fallback : clamp(typed, min, max));
    setDraft(null);
  }

  return (
    <input
      id={id}
      type="number"
      className="qlmr-number"
      aria-label={ariaLabel}
      {...{ min, max, step, disabled }}
      value={draft ?? value}
      onChange={({ target }) => type(target.value)}
      onBlur={settle}
      onKeyDown={({ key }) => key === 'Enter' && settle()}
    />
  );
}
