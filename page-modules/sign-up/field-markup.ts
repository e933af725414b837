/*
 * Renders a labelled input with its help text and an error line that starts out hidden. The data
 * attributes are what the binding code searches for: `data-su-field` for the whole field,
 * `data-su-input` for the control and `data-su-err` for the error line.
 */
import { html, type Markup } from '#shared/lib/markup';

export interface TextField {
  name: 'username' | 'email' | 'password' | 'confirmPassword' | 'postalCode';
  label: string | Markup;
  type?: 'email' | 'password';
  autocomplete: string;
  inputMode?: 'numeric';
  maxLength?: number;
  value?: string;
  help: string | undefined;
}

/**
 * The prefix keeps ids apart when a page holds several forms. For "su1" and "email", the label
 * points to "su1-email", which is described by "su1-email-help" and "su1-email-err".
 */
export function textField(prefix: string, field: TextField): Markup {
  const { name, type = 'text' } = field;
  const id = `${prefix}-${name}`;
  return html`
    <div class="su-field qlmr-field" data-su-field="${name}">
      <label class="su-label qlmr-field__label" for="${id}">${field.label}</label>
      <div class="su-control">
        <input class="su-input" id="${id}" name="${name}" data-su-input="${name}" type="${type}"
          autocomplete="${field.autocomplete}" ${field.maxLength && html`maxlength="${field.maxLength}"`}
          ${field.inputMode && html`inputmode="${field.inputMode}"`} value="${field.value}"
          aria-describedby="${id}-help ${id}-err">
        ${name === 'password' && PASSWORD_TOGGLE}
      </div>
      <p class="su-help qlmr-field__hint" id="${id}-help">${field.help}</p>
      ${errorLine(prefix, name)}
    </div>`;
}

/**
 * `type="button"` matters: a button without it would submit the form.
 */
const PASSWORD_TOGGLE = html`
  <button type="button" class="su-toggle" data-su-toggle aria-pressed="false">Show</button>`;

export function errorLine(prefix: string, name: string): Markup {
  return html`<p class="su-err qlmr-field__error" id="${prefix}-${name}-err" data-su-err="${name}" role="alert" hidden></p>`;
}
