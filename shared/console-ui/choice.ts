import { attributes, html, type Markup } from '#shared/lib/markup';
import type { Content } from '#shared/ui/kit/button';
import './choice.css';

interface Options<Value extends string> {
  /** Has to be the only one of its name in the page. */
  name: string;
  label: string;
  options: readonly { value: Value; label: Content; disabled?: boolean }[];
  /** The attributes that lead to its handler, which is told the option's value. */
  on: Markup;
  hint?: Content;
  error?: string | null;
  className?: string;
}

/** One of a few, all of which are seen. */
export function choice<Value extends string>(given: Options<Value> & { value: Value | null }): Markup {
  return drawOptions('radio', given, (value) => value === given.value);
}

/** Any of a few. Their handler is told too whether the option was `checked`. */
export function choices<Value extends string>(given: Options<Value> & { values: readonly string[] }): Markup {
  return drawOptions('checkbox', given, (value) => given.values.includes(value));
}

function drawOptions<Value extends string>(
  type: 'radio' | 'checkbox',
  { name, label, options, on, hint, error, className }: Options<Value>,
  isChosen: (value: Value) => boolean,
): Markup {
  return html`
    <fieldset class="qlmr-field qlmr-tn-choice${className && ` ${className}`}" data-key="choice-${name}">
      <legend class="qlmr-field__label">${label}</legend>
      <div class="qlmr-tn-choice__options">
        ${options.map(
          ({ value, label, disabled }) => html`
            <label class="qlmr-tn-choice__option" data-key="${value}">
              <input type="${type}" name="${name}"${attributes({ value, checked: isChosen(value), disabled })}${on}>
              ${label}
            </label>`,
        )}
      </div>
      ${hint && html`<p class="qlmr-field__hint">${hint}</p>`}
      ${error && html`<p class="qlmr-field__error">${error}</p>`}
    </fieldset>`;
}
