/*
 * Renders the date of birth as three selects in one fieldset, which share a help text and an error
 * line. The lists are built anew for each form, and their values are plain numbers without leading
 * zeros; `readForm` later joins them into one date.
 */
import { MONTH_NAMES } from '#shared/lib/dates';
import { html, type Markup } from '#shared/lib/markup';
import { serviceNow } from '#shared/lib/now';
import { errorLine } from './field-markup';

const FIRST_YEAR = 1900;

interface DatePart {
  name: 'birthMonth' | 'birthDay' | 'birthYear';
  label: string;
  placeholder: string;
  options: readonly { value: number; text: string | number }[];
}

function dateParts(): DatePart[] {
  // Read at each rendering, so a page that stays loaded over New Year offers the new year in the
  // next form.
  const thisYear = new Date(serviceNow()).getFullYear();
  return [
    {
      name: 'birthMonth',
      label: 'Birth month',
      placeholder: 'Month',
      options: MONTH_NAMES.map((text, index) => ({ value: index + 1, text })),
    },
    { name: 'birthDay', label: 'Birth day', placeholder: 'Day', options: numbers(1, 31) },
    {
      name: 'birthYear',
      label: 'Birth year',
      placeholder: 'Year',
      options: numbers(FIRST_YEAR, thisYear).reverse(),
    },
  ];
}

/**
 * Both ends are included: `numbers(1, 31)` has 31 - 1 + 1 = 31 entries.
 */
function numbers(first: number, last: number): { value: number; text: number }[] {
  return Array.from({ length: last - first + 1 }, (_, index) => ({
    value: first + index,
    text: first + index,
  }));
}

/**
 * With the prefix "su1", the selects get ids such as "su1-birthMonth", while all three refer to
 * "su1-birthDate-help" and "su1-birthDate-err". The days don't depend on the month, so 31 February
 * can be chosen and is left to the form check.
 */
export function birthDateField(prefix: string): Markup {
  const id = `${prefix}-birthDate`;
  return html`
    <fieldset class="su-field su-field--birth qlmr-field" data-su-field="birthDate">
      <legend class="su-label qlmr-field__label">Date of birth</legend>
      <div class="su-control su-birth">
        ${dateParts().map(
          ({ name, label, placeholder, options }) => html`
            <select class="su-input su-select" id="${prefix}-${name}" name="${name}" data-su-input="${name}"
              aria-label="${label}" aria-describedby="${id}-help ${id}-err">
              <option value="">${placeholder}</option>
              ${options.map(({ value, text }) => html`<option value="${value}">${text}</option>`)}
            </select>`,
        )}
      </div>
      <p class="su-help qlmr-field__hint" id="${id}-help">Used only to confirm your age. Never shown to other players.</p>
      ${errorLine(prefix, 'birthDate')}
    </fieldset>`;
}
