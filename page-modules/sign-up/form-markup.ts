/*
 * Builds the sign-up form as an HTML string from the host's options and the texts in its
 * libraries. The string has no behaviour of its own: `bindForm` has to be called once it is in the
 * document, and finds the parts by their `data-su-*` attributes. The theme field is left empty
 * here and gets its options during that binding.
 */
import { library } from '#modules/kit/frame/libraries';
import { button } from '#modules/kit/pieces/button';
import type { LegalDocumentKey } from '#shared/api/legal';
import { html, type Markup } from '#shared/lib/markup';
import { recordOf } from '#shared/lib/records';
import { birthDateField } from './birth-date-field';
import { errorLine, type TextField, textField } from './field-markup';

export interface SignupFormOptions {
  prefill?: { username?: string; email?: string; postalCode?: string };
  submitLabel?: string;
}

/**
 * Shared by all forms of the page and never reset, so that ids stay unique: the first form has
 * "su1-email", the second "su2-email".
 */
let formsBuilt = 0;

/**
 * The options may be null or lack `prefill`, and an empty `submitLabel` gives the default text.
 * `novalidate` turns off the browser's own checks, which would otherwise hold back the submit
 * event for a malformed email, so that the form's own messages could not appear. The button starts
 * with `aria-disabled` until the first validation after binding.
 */
export function formHtml(options?: SignupFormOptions | null): string {
  const { submitLabel, ...given } = recordOf(options);
  const prefill = recordOf(given.prefill);
  formsBuilt += 1;
  const prefix = `su${formsBuilt}`;
  const { PHYSICAL_GAME_NOTICE: notice } = library('copy');
  return html`
    <form class="qlmr-signup qlmr-signup--form" data-su-form novalidate>
      ${accountFields(prefill).map((field) => textField(prefix, field))}
      ${birthDateField(prefix)}
      ${textField(prefix, postalCodeField(prefill))}
      <div class="su-field su-look qlmr-field" data-su-field="theme" data-su-look></div>
      ${notice && html`<p class="su-notice qlmr-notice" role="note">${notice}</p>`}
      ${termsField(prefix)}
      <p class="su-server-err qlmr-form-message qlmr-form-message--error" data-su-server role="alert" hidden></p>
      ${button(submitLabel || 'Create account', {
        look: 'primary',
        size: 'lg',
        submits: true,
        className: 'su-btn su-btn--primary',
        on: html` data-su-submit aria-disabled="true"`,
      })}
    </form>`.toString();
}

type Prefill = NonNullable<SignupFormOptions['prefill']>;

function accountFields({ username, email }: Prefill): TextField[] {
  const { USERNAME_HELP, PASSWORD_HELP } = library('signupCore');
  // No `maxlength`: it would silently cut off a pasted password.
  const password = { type: 'password', autocomplete: 'new-password' } as const;
  // The order on the page agrees with `SIGNUP_FIELDS`, so the first failing field that gets the
  // focus is also the topmost one. Keep both in step when adding a field.
  return [
    {
      name: 'username',
      label: 'Username',
      autocomplete: 'username',
      maxLength: 30,
      value: username,
      help: USERNAME_HELP,
    },
    {
      name: 'email',
      label: 'Email',
      type: 'email',
      autocomplete: 'email',
      maxLength: 254,
      value: email,
      help: 'We send a verification link here.',
    },
    { name: 'password', label: 'Password', ...password, help: PASSWORD_HELP },
    {
      name: 'confirmPassword',
      label: 'Confirm password',
      ...password,
      help: 'Type the same password again.',
    },
  ];
}

/**
 * Ten characters are just enough for a ZIP+4 code such as "12345-6789". The form check later
 * reduces it to what the service gets.
 */
function postalCodeField({ postalCode }: Prefill): TextField {
  return {
    name: 'postalCode',
    label: html`ZIP code <span class="su-opt">(optional)</span>`,
    autocomplete: 'postal-code',
    inputMode: 'numeric',
    maxLength: 10,
    value: postalCode,
    help: library('signupCore').POSTAL_CODE_HELP,
  };
}

/**
 * Doesn't use `textField`, because here the label encloses the checkbox. It carries the same data
 * attributes, so reading, errors and focus work as for the other fields.
 */
function termsField(prefix: string): Markup {
  return html`
    <div class="su-field su-field--terms qlmr-field" data-su-field="acceptedTos">
      <label class="su-terms qlmr-check">
        <input class="su-check" type="checkbox" data-su-input="acceptedTos"
          aria-describedby="${prefix}-acceptedTos-err">
        <span>I agree to the ${legalLink('terms', 'Terms of Service')} and ${legalLink('privacy', 'Privacy Policy')}</span>
      </label>
      ${errorLine(prefix, 'acceptedTos')}
    </div>`;
}

/**
 * `data-legal` lets the form's click listener hand the document to the host. The address still
 * works if the host has no hook for it.
 */
function legalLink(document: LegalDocumentKey, title: string): Markup {
  return html`<a href="/api/legal/${document}/view" target="_blank" rel="noopener" data-legal="${document}">${title}</a>`;
}
