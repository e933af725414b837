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
  /** The attributes of a button that adds so much. */
  step: (delta: 1 | -1) => Markup;
  /** Those of the field itself, for whoever types a number. */
  on: Markup;
  hint?: string;
  error?: string | null;
}

/** A whole number between two buttons that change it by one. */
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

/** What somebody typed, brought within the bounds and shown so; null, and the old number, for what is none. */
export function typedNumber(field: HTMLElement): number | null {
  if (!(field instanceof HTMLInputElement)) return null;
  const typed = Math.round(Number.parseFloat(field.value));
  const number = Number.isNaN(typed) ? null : clamp(typed, Number(field.min), Number(field.max));
  field.value = number === null ? field.defaultValue : String(number);
  return number;
}
