/*
 * Adds a visible label and a hint around ChoiceChips, and takes over the types of its props so
 * that value and options stay matched.
 */
import type { ComponentProps } from 'react';
import { ChoiceChips } from '../../core/kit/choices/choice-chips';

interface ChoiceFieldProps<Value extends string> extends ComponentProps<typeof ChoiceChips<Value>> {
  label: string;
  /** Explains the selected option. */
  hint?: string;
}

/**
 * The hint is taken out of the props passed on, so ChoiceChips doesn't receive it and it is drawn
 * here.
 */
export function ChoiceField<Value extends string>({ hint, ...choice }: ChoiceFieldProps<Value>) {
  return (
    <div className="qlmr-field">
      <span className="qlmr-field__label">{choice.label}</span>
      <ChoiceChips {...choice} />
      {hint && <p className="qlmr-field__hint">{hint}</p>}
    </div>
  );
}
