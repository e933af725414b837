import type { Content } from '#modules/kit/pieces/button';
import { attributes, html, type Markup } from '#shared/lib/markup';
import './choice.css';

interface Options<Value extends string> {
  /** Must be unique in the page. */
  name: string;
  label: string;
  options: readonly { value: Value; label: Content; disabled?: boolean }[];
  /** Returns the attributes that connect an option with its handler. */
  on: (value: Value) => Markup;
  hint?: Content;
  error?: string | null;
  className?: string;
}

/** A row of buttons for a single choice, applied at once. */
export function choice<Value extends string>(given: Options<Value> & { value: Value | null }): Markup {
  return drawChoice(given, (option) => optionButton(option, given.on, option.value === given.value));
}

/** A row of buttons for multiple choice, applied at once. */
export function choices<Value extends string>(given: Options<Value> & { values: readonly string[] }): Markup {
  return drawChoice(given, (option) => optionButton(option, given.on, given.values.includes(option.value)));
}

/** Like `choice`, but with radio buttons, to be submitted with a form. */
export function radioChoice<Value extends string>(given: Options<Value> & { value: string }): Markup {
  const { name, value: chosen, on } = given;
  return drawChoice(
    given,
    ({ value, label, disabled }) => html`
      <label class="qlmr-tn-choice__option" data-key="${value}">
        <input type="radio" name="${name}"${attributes({ value, checked: value === chosen, disabled })}${on(value)}>
        ${label}
      </label>`,
    'radiogroup',
  );
}

type Option<Value extends string> = Options<Value>['options'][number];

function optionButton<Value extends string>(
  { value, label, disabled }: Option<Value>,
  on: Options<Value>['on'],
  isChosen: boolean,
): Markup {
  return html`
    <button type="button" class="qlmr-tn-choice__option qlmr-tn-tabs__tab${isChosen && ' on'}" data-key="${value}"${attributes(
      { 'aria-pressed': String(isChosen), disabled },
    )}${on(value)}>${label}</button>`;
}

function drawChoice<Value extends string>(
  { name, label, options, hint, error, className }: Options<Value>,
  drawOption: (option: Option<Value>) => Markup,
  role?: string,
): Markup {
  return html`
    <fieldset class="qlmr-field qlmr-tn-choice${className && ` ${className}`}" data-key="choice-${name}"${attributes({ role, 'aria-label': role && label })}>
      <legend class="qlmr-field__label">${label}</legend>
      <div class="qlmr-tn-choice__options">${options.map(drawOption)}</div>
      ${hint && html`<p class="qlmr-field__hint">${hint}</p>`}
      ${error && html`<p class="qlmr-field__error">${error}</p>`}
    </fieldset>`;
}
