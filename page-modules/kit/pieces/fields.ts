import { attributes, html, type Markup } from '#shared/lib/markup';
import type { Content } from './button';
import './search-field.css';
import './switch.css';

interface FieldLook {
  name: string;
  label: Content;
  /** Shown below the control. */
  hint?: Content;
  /** Validation error. */
  error?: string | null;
  /** Shown at the end of the label's line, for example a character count or "optional". */
  note?: Content;
  /** Required if several fields in the page have the same name. */
  id?: string;
  className?: string;
}

interface Control {
  /** Attributes that connect the field to its handler, from `pageEvents`. */
  on?: Markup;
  disabled?: boolean;
  /** Further attributes of the control element: `{ maxlength: 60, placeholder: 'Name' }`. */
  control?: Readonly<Record<string, unknown>>;
}

/** Wraps any control with a label, hint and error. `drawControl` must put the given attributes on the control. */
export function field(look: FieldLook, drawControl: (attributes: Markup) => Markup): Markup {
  const { name, label, hint, error, note, id = `field-${name}`, className } = look;
  const texts = Object.entries({ hint, error }).filter(([, text]) => text);
  const described = texts.map(([part]) => `${id}-${part}`).join(' ');
  return html`
    <div class="qlmr-field${className && ` ${className}`}" data-key="${id}">
      <div class="qlmr-field__head">
        <label class="qlmr-field__label" for="${id}">${label}</label>
        ${note && html`<span class="qlmr-field__hint">${note}</span>`}
      </div>
      ${drawControl(attributes({ id, name, 'aria-invalid': error ? 'true' : null, 'aria-describedby': described || null }))}
      ${texts.map(([part, text]) => html`<p id="${id}-${part}" class="qlmr-field__${part}">${text}</p>`)}
    </div>`;
}

export interface TextFieldOptions extends FieldLook, Control {
  value?: string | number | null;
  type?: string;
}

export function textField({
  value,
  type = 'text',
  on,
  disabled,
  control,
  ...look
}: TextFieldOptions): Markup {
  return field(
    look,
    (own) => html`<input type="${type}"${own}${attributes({ value, disabled, ...control })}${on}>`,
  );
}

export function textArea({ value, on, disabled, control, ...look }: Omit<TextFieldOptions, 'type'>): Markup {
  // The HTML parser drops a line break at the start of a `<textarea>`, so add one.
  return field(
    look,
    (own) =>
      html`<textarea${own}${attributes({ disabled, ...control })}${on}>${`\n${value ?? ''}`}</textarea>`,
  );
}

export interface SelectFieldOptions extends FieldLook, Control {
  options: readonly { value: string; label: string; disabled?: boolean }[];
  value: string;
}

export function selectField({ options, value, on, disabled, control, ...look }: SelectFieldOptions): Markup {
  return field(
    look,
    (own) => html`
      <select${own}${attributes({ disabled, ...control })}${on}>
        ${options.map(
          (option) => html`
            <option${attributes({ value: option.value, selected: option.value === value, disabled: option.disabled })}>${option.label}</option>`,
        )}
      </select>`,
  );
}

export interface CheckedFieldOptions extends Omit<FieldLook, 'note'>, Control {
  checked: boolean;
}

/** A switch, for settings that apply at once. In forms that are submitted, use `checkBox`. */
export function switchField({ checked, on, disabled, control, ...look }: CheckedFieldOptions): Markup {
  return field(
    { ...look, className: `qlmr-field--switch${look.className ? ` ${look.className}` : ''}` },
    (own) =>
      html`<input type="checkbox" role="switch"${own}${attributes({ checked, 'aria-checked': String(checked), disabled, ...control })}${on}>`,
  );
}

export function checkBox(options: CheckedFieldOptions): Markup {
  const { name, label, checked, on, disabled, control, className } = options;
  return html`
    <label class="qlmr-check${className && ` ${className}`}">
      <input type="checkbox"${attributes({ name, checked, disabled, ...control })}${on}>
      <span>${label}</span>
    </label>`;
}

export interface SearchFieldOptions extends Control {
  name: string;
  /** Accessible name; not visible. */
  label: string;
  value: string;
  id?: string;
}

/** A search field with a button that clears it. The `input` handler must store the value. */
export function searchField({
  name,
  label,
  value,
  id = `field-${name}`,
  on,
  disabled,
  control,
}: SearchFieldOptions): Markup {
  const button = html`<button type="button" data-clears aria-label="Clear search">×</button>`;
  return html`
    <div class="qlmr-search-field">
      <input type="search"${attributes({ id, name, 'aria-label': label, value, autocomplete: 'off', disabled, ...control })}${on}>
      ${value !== '' && button}
    </div>`;
}
