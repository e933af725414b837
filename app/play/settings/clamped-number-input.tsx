/*
 * Keeps the typed text as a local draft beside the parent's number. Typing reports values within
 * the limits at once; blur or Enter corrects the rest and drops the draft, so the field shows
 * `value` again.
 */
import { useState } from 'react';
import { clamp } from '#shared/lib/numbers';

interface ClampedNumberInputProps {
  id?: string | undefined;
  ariaLabel: string;
  value: number;
  min: number;
  max: number;
  /** The step of the field's arrows. */
  step?: number | undefined;
  /** Replaces invalid input. */
  fallback: number;
  disabled?: boolean;
  onChange: (value: number) => void;
}

/** A number field with limits. The typed text isn't changed until the field loses the focus. */
export function ClampedNumberInput(props: ClampedNumberInputProps) {
  const { id, ariaLabel, value, min, max, step, fallback, disabled, onChange } = props;
  const [draft, setDraft] = useState<string | null>(null);

  function type(text: string): void {
    setDraft(text);
    const typed = Number.parseInt(text, 10);
    // With a minimum of 10, typing 45 reports nothing at 4 and then 45. NaN fails both
    // comparisons.
    if (typed >= min && typed <= max) onChange(typed);
  }

  function settle(): void {
    // Enter settles without leaving the field, so the blur that follows finds no draft and doesn't
    // report twice.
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
