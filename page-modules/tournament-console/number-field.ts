import { field } from '#modules/kit/pieces/fields';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { clamp } from '#shared/lib/numbers';
import './number-field.css';

export interface NumberFieldOptions {
  name: string;
  label: string;
  value: number;
  min: number;
  max: number;
  /** Returns the attributes of the button that adds `delta`. */
  step: (delta: 1 | -1) => Markup;
  /** The attributes of the input. */
  on: Markup;
  hint?: string;
  error?: string | null;
}

/** An input for a whole number between a − and a + button. */
export function numberField(given: NumberFieldOptions): Markup {
  const { name, label, value, min, max, step, on, hint, error } = given;
  const button = (delta: 1 | -1, sign: string, word: string, disabled: boolean) => html`
    <button type="button" class="qlmr-btn qlmr-btn--icon"${attributes({ 'aria-label': `${label}: ${word}`, disabled })}${step(delta)}>${sign}</button>`;
  return field(
    { name, label, hint, error },
    (own) => html`
      <div class="qlmr-tn-number">
        ${button(-1, '−', 'less', value <= min)}
        <input type="number"${own}${attributes({ value, min, max, step: 1 })}${on}>
        ${button(1, '+', 'more', value >= max)}
      </div>`,
  );
}

/**
 * Reads the number typed into a `numberField`, clamps it and writes it back into the input. If the text isn't a number,
 * restores the old value and returns null.
 */
export function typedNumber(field: HTMLElement): number | null {
  if (!(field instanceof HTMLInputElement)) return null;
  const typed = Math.round(Number.parseFloat(field.value));
  const number = Number.isNaN(typed) ? null : clamp(typed, Number(field.min), Number(field.max));
  field.value = number === null ? field.defaultValue : String(number);
  return number;
}
