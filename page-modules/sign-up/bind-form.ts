/*
 * Turns the rendered sign-up markup into a working form. The values live in the DOM: input, change
 * and focusout events make `validate` read the whole form again, check it and redraw the error
 * lines and the button. Submitting goes through the same validation, then waits for the host's
 * `onSubmit`, and passes on the theme once that succeeds. The flags in the closure decide which
 * errors are visible and keep a second submission from starting while one is pending.
 */
import { library } from '#modules/kit/frame/libraries';
import { type Binding, ListenerBag } from '#modules/kit/frame/listener-bag';
import { regainFocus } from '#modules/kit/frame/regain-focus';
import type { Look } from '#shared/account/look';
import type { LegalDocumentKey } from '#shared/api/legal';
import { signupErrorText } from './error-text';
import { checkForm } from './form-check';
import { inputOf, readForm, showFieldErrors } from './form-fields';
import { givenHooks } from './given-hooks';
import { lookChoice } from './look-choice';
import { showMessage } from './message-line';

export interface SignupSubmission {
  username: string;
  email: string;
  password: string;
  /** Five digits, or "" if omitted. */
  postalCode: string;
  /** For example "2001-02-03". */
  birthDate: string;
  acceptedTos: true;
  theme: Look;
}

export interface SignupFormHooks {
  /** Creates the account. If it rejects, the error text is shown below the form, which can then be sent again. */
  onSubmit?(submission: SignupSubmission): unknown;
  /** Opens a legal document instead of following its link. */
  onOpenLegal?(document: LegalDocumentKey, event: MouseEvent): void;
  onThemePreview?(look: Look): void;
  /**
   * Called with the normalized theme after `onSubmit` has succeeded. If this hook is given, the
   * `theme` library isn't told.
   */
  onThemeCommit?(look: Look): void;
}

export function bindForm(host: HTMLElement, given?: SignupFormHooks | null): Binding {
  const hooks = givenHooks(given);
  // Without a form element inside, the host element itself serves as the form.
  const form = host.querySelector<HTMLElement>('[data-su-form]') ?? host;
  const submitButton = form.querySelector<HTMLButtonElement>('[data-su-submit]');
  const serverMessage = form.querySelector<HTMLElement>('[data-su-server]');
  const listeners = new ListenerBag();
  const chosenLook = lookChoice(form, listeners, hooks.onThemePreview);

  // Names of the fields that were changed or left. Their errors are shown even before the first
  // attempt to submit.
  const touched = new Set<string | undefined>();
  let submitted = false;
  let busy = false;
  let destroyed = false;

  const validate = () => {
    const values = readForm(form);
    const { errors, firstFailing, postalCode } = checkForm(values);
    showFieldErrors(form, errors, (field) => submitted || touched.has(field));
    if (submitButton) {
      // Invalid values only set `aria-disabled`, so the button can still be pressed to reveal the
      // errors. It is really disabled only while a submission runs.
      submitButton.disabled = busy;
      submitButton.classList.toggle('is-ready', !firstFailing && !busy);
      submitButton.setAttribute('aria-disabled', String(Boolean(firstFailing)));
    }
    // The checked postal code has to come after the spread to replace the typed one, for example
    // "12345" for "12345-6789".
    return { ...values, postalCode, firstFailing };
  };

  // After Enter in a field, the submit button and the message above it may be out of view.
  const showEnd = () => submitButton?.scrollIntoView({ block: 'nearest' });

  const submit = async () => {
    if (busy || destroyed) return;
    // Must be set before `validate`, which from now on shows the errors of untouched fields too.
    submitted = true;
    showMessage(serverMessage, null);
    const { firstFailing, username, email, password, postalCode, birthDate } = validate();
    if (firstFailing) inputOf(form, firstFailing)?.focus();
    if (firstFailing || !hooks.onSubmit) return;

    const look = chosenLook();
    const theme = library('signupCore').normalizeLook?.(look) ?? look;
    busy = true;
    // Runs again only to disable the button, now that `busy` is set.
    validate();
    showEnd();
    try {
      await hooks.onSubmit({ username, email, password, postalCode, birthDate, acceptedTos: true, theme });
    } catch (reason) {
      // The form was destroyed during the request, so its elements are left alone.
      if (destroyed) return;
      busy = false;
      validate();
      // Has to follow `validate`, because a button that is still disabled can't take the focus.
      regainFocus(submitButton);
      showMessage(serverMessage, signupErrorText(reason));
      showEnd();
      return;
    }
    // Don't re-enable the form: the host is about to replace it.
    if (hooks.onThemeCommit) hooks.onThemeCommit(theme);
    else library('theme').fromAccount?.(theme);
  };

  listeners.delegate(form, 'input', INPUT, () => {
    showMessage(serverMessage, null);
    validate();
  });
  for (const type of ['change', 'focusout'] as const) {
    listeners.delegate(form, type, INPUT, (input) => {
      // The name comes from the surrounding field, so the three selects of the date all count as
      // "birthDate".
      touched.add(input.closest<HTMLElement>('[data-su-field]')?.dataset.suField);
      validate();
    });
  }
  listeners.delegate(form, 'click', '[data-su-toggle]', (toggle) => togglePassword(form, toggle));
  listeners.delegate(form, 'click', '[data-legal]', (link, event) => {
    // Without the hook, the link keeps its normal behaviour and opens in a new tab.
    if (!hooks.onOpenLegal) return;
    event.preventDefault();
    hooks.onOpenLegal(link.dataset.legal === 'privacy' ? 'privacy' : 'terms', event);
  });
  listeners.on(form, 'submit', (event) => {
    // Must be called here, before anything is awaited; otherwise the browser would submit the form
    // itself.
    event.preventDefault();
    void submit();
  });
  listeners.add(() => {
    destroyed = true;
  });
  // Sets the button to match prefilled values. No error appears, as nothing has been touched yet.
  validate();
  return { destroy: () => listeners.clear() };
}

const INPUT = '[data-su-input]';

function togglePassword(form: HTMLElement, toggle: HTMLElement): void {
  // `aria-pressed` holds the current state: "true" means that the passwords are readable.
  const shown = toggle.getAttribute('aria-pressed') !== 'true';
  for (const input of form.querySelectorAll<HTMLInputElement>(PASSWORDS)) {
    input.type = shown ? 'text' : 'password';
  }
  toggle.textContent = shown ? 'Hide' : 'Show';
  toggle.setAttribute('aria-pressed', String(shown));
}

const PASSWORDS = '[data-su-input="password"], [data-su-input="confirmPassword"]';
