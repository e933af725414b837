/*
 * Drives the sign-up form through the DOM as a user would. `formHtml` renders it into the document
 * and `bindForm` attaches the behaviour; the tests then type, click and submit, and look at the
 * calls of the hooks and at the visible error lines. The host's libraries are put on the global
 * `QLMR` namespace before each test, because the form looks them up there while it runs. Tests
 * that need another host change or delete that namespace before they open the form.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { enterIn, findIn } from '#modules/kit/testing/controls';
import { postalCodeModule, signupCoreModule } from '#shared/account/page-modules';
import { qlmrNamespace } from '#shared/lib/qlmr';
import { bindForm, type SignupFormHooks, type SignupSubmission } from './bind-form';
import { formHtml, type SignupFormOptions } from './form-markup';

/**
 * The spaces show what is trimmed: the username is submitted as "rolf", the password stays "
 * secret ". Month and day have no leading zero and the ZIP code has its +4 part, so a submission
 * also shows the conversion to "2000-02-09" and "12345".
 */
const FILLED = {
  username: ' rolf ',
  email: 'rolf@example.com',
  password: ' secret ',
  confirmPassword: ' secret ',
  birthMonth: '2',
  birthDay: '9',
  birthYear: '2000',
  postalCode: '12345-6789',
};

beforeEach(() => {
  Object.assign(qlmrNamespace(), { signupCore: signupCoreModule, postalCode: postalCodeModule });
});

// The namespace is global, so a library that one test replaced would otherwise still be there in
// the next one.
afterEach(() => {
  document.body.innerHTML = '';
  delete (globalThis as { QLMR?: unknown }).QLMR;
});

/**
 * Renders and binds a form, and returns the binding with helpers around it. Libraries must be
 * changed before this call, since the markup already reads them.
 */
function open(hooks: SignupFormHooks = {}, options: SignupFormOptions = {}) {
  document.body.innerHTML = formHtml(options);
  const binding = bindForm(document.body, hooks);
  const find = <E extends HTMLElement = HTMLInputElement>(selector: string) => findIn<E>(document, selector);
  const input = (name: string) => find(`[data-su-input="${name}"]`);
  const type = (name: string, value: string) => enterIn(document, `[data-su-input="${name}"]`, value);
  return {
    ...binding,
    find,
    input,
    type,
    submitButton: find<HTMLButtonElement>('[data-su-submit]'),
    serverMessage: find('[data-su-server]'),
    fill() {
      for (const [name, value] of Object.entries(FILLED)) type(name, value);
      // The terms are a checkbox, so they are clicked and not typed. Calling `fill` twice on one
      // form would untick them again.
      input('acceptedTos').click();
    },
    // Cancelable, so that the form's `preventDefault` has an effect, as it would on a real submit
    // event.
    submit: () => find('form').dispatchEvent(new Event('submit', { cancelable: true })),
    // Maps each field to its visible error text. Hidden lines are left out, so `{}` means that the
    // user sees no error.
    errors: () =>
      Object.fromEntries(
        [...document.querySelectorAll<HTMLElement>('[data-su-err]')]
          .filter((line) => !line.hidden)
          .map((line) => [line.dataset.suErr, line.textContent]),
      ),
  };
}

test('submits the entered values once, and applies the theme only after the account was created', async () => {
  // Takes `resolve` out of the promise, so that the test decides when the account is created.
  // Until then the submission stays pending.
  let create = () => {};
  const created = new Promise<void>((resolve) => {
    create = resolve;
  });
  const hooks = { onSubmit: vi.fn(() => created), onThemePreview: vi.fn(), onThemeCommit: vi.fn() };
  const form = open(hooks);
  form.fill();
  form.find('[data-su-look-opt="dark"]').click();
  // The look is already chosen, so the second click must not preview it again.
  form.find('[data-su-look-opt="dark"]').click();
  expect(hooks.onThemePreview.mock.calls).toEqual([['dark']]);
  expect(form.submitButton.classList).toContain('is-ready');

  form.submit();
  // Arrives while the first submission is still waiting for `created`, and must be dropped.
  form.submit();
  expect(hooks.onSubmit.mock.calls).toEqual([
    [
      {
        username: 'rolf',
        email: 'rolf@example.com',
        password: ' secret ',
        birthDate: '2000-02-09',
        postalCode: '12345',
        acceptedTos: true,
        theme: 'dark',
      },
    ],
  ]);
  expect(hooks.onThemeCommit).not.toHaveBeenCalled();

  create();
  await vi.waitFor(() => expect(hooks.onThemeCommit).toHaveBeenCalledWith('dark'));
  // Success doesn't release the button, unlike a refusal.
  expect(form.submitButton.disabled).toBe(true);
});

test('hooks that are methods of a class keep their object', () => {
  class Host {
    readonly submitted: string[] = [];
    onSubmit({ username }: SignupSubmission) {
      this.submitted.push(username);
    }
  }
  const host = new Host();
  // Passes the instance itself. If `onSubmit` were called detached from it, `this.submitted` would
  // fail.
  const form = open(host);
  form.fill();
  form.submit();
  expect(host.submitted).toEqual(['rolf']);
});

test('a field shows its error after it was left, and all invalid ones after submitting', () => {
  const onSubmit = vi.fn();
  const form = open({ onSubmit });
  // Typing alone doesn't count as leaving the field, so the invalid address gets no error yet.
  form.type('email', 'rolf');
  expect(form.errors()).toEqual({});
  // Must bubble, because the listener sits on the form. The username is still empty here; the
  // email error stays hidden, as only the username was left.
  form.input('username').dispatchEvent(new Event('focusout', { bubbles: true }));
  expect(form.errors()).toEqual({ username: 'Enter a username.' });

  form.fill();
  // Together with February this gives 2000-02-31. The day list offers 31 for every month, so only
  // validation can refuse it.
  form.type('birthDay', '31');
  form.type('postalCode', '1234');
  form.submit();
  expect(onSubmit).not.toHaveBeenCalled();
  expect(form.errors()).toEqual({
    birthDate: 'Enter a valid date of birth.',
    postalCode: 'Enter a 5-digit US ZIP code (or ZIP+4)',
  });
  // The date comes before the postal code in `SIGNUP_FIELDS`, and the month is the first of its
  // three inputs.
  expect(document.activeElement).toBe(form.input('birthMonth'));
  expect(form.input('birthMonth').getAttribute('aria-invalid')).toBe('true');
});

test('a password that is too long is refused, not cut off', () => {
  const form = open();
  form.fill();
  // One character above the limit.
  form.type('password', 'x'.repeat(129));
  form.submit();
  expect(form.errors()).toMatchObject({ password: 'Password must be at most 128 characters.' });
  expect(form.input('password').hasAttribute('maxlength')).toBe(false);
  expect(form.input('confirmPassword').hasAttribute('maxlength')).toBe(false);
});

// The third reason is an error with an empty message, which must lead to the general text and not
// to a blank line.
test.each([
  [new Error('That name is taken.'), 'That name is taken.'],
  [{ error: 'Too many accounts.' }, 'Too many accounts.'],
  [new Error(), 'Something went wrong. Try again.'],
])('a refusal (%s) is shown, and the form can be sent again', async (reason, message) => {
  // Throws at once instead of returning a rejected promise; the form has to treat both alike.
  const onSubmit = vi.fn(() => {
    throw reason;
  });
  const form = open({ onSubmit });
  form.fill();
  form.submit();
  await vi.waitFor(() => expect(form.serverMessage.textContent).toBe(message));
  expect(form.input('password').value).toBe(FILLED.password);

  // Any edit clears the server's message, as it was about the earlier values.
  form.type('username', 'rolf2');
  expect(form.serverMessage.hidden).toBe(true);
  form.submit();
  expect(onSubmit).toHaveBeenCalledTimes(2);
});

test('arrow keys select a theme and wrap around', () => {
  const onThemePreview = vi.fn();
  const form = open({ onThemePreview });
  const [light, dark] = ['light', 'dark'].map((look) => form.find(`[data-su-look-opt="${look}"]`));
  // Left from the first option wraps to the last one.
  light?.dispatchEvent(new KeyboardEvent('keydown', { key: 'ArrowLeft', bubbles: true }));
  expect(document.activeElement).toBe(dark);
  // Only the selected option can be reached with Tab; the arrow keys move between the options.
  expect([dark?.tabIndex, light?.tabIndex]).toEqual([0, -1]);
  dark?.dispatchEvent(new KeyboardEvent('keydown', { key: 'ArrowDown', bubbles: true }));
  expect(onThemePreview.mock.calls).toEqual([['dark'], ['light']]);
});

test('one button shows and hides both passwords', () => {
  const form = open();
  const toggle = form.find('[data-su-toggle]');
  const types = () => [form.input('password').type, form.input('confirmPassword').type, toggle.textContent];
  toggle.click();
  expect(types()).toEqual(['text', 'text', 'Hide']);
  toggle.click();
  expect(types()).toEqual(['password', 'password', 'Show']);
});

test("without the host's validation, only the terms and a complete date are required", () => {
  // Has to happen before `open`, so that neither the markup nor the checks find a library.
  delete (globalThis as { QLMR?: unknown }).QLMR;
  const onSubmit = vi.fn();
  const form = open({ onSubmit }, { prefill: { username: '"><b>', postalCode: ' K1A ' } });
  // Email and password are empty too, but without the library they raise no error.
  form.submit();
  expect(Object.keys(form.errors())).toEqual(['birthDate', 'acceptedTos']);

  for (const name of ['birthMonth', 'birthDay', 'birthYear'] as const) form.type(name, FILLED[name]);
  form.input('acceptedTos').click();
  form.submit();
  // The markup characters in the username must come back as plain text. The postal code is only
  // trimmed, so "K1A" passes although it isn't a US ZIP code.
  expect(onSubmit).toHaveBeenCalledWith(
    expect.objectContaining({ username: '"><b>', postalCode: 'K1A', theme: 'light' }),
  );
});

test("the chosen theme is normalized by the host's library", () => {
  // The form starts with the light look, so "dark" in the submission can only come from this
  // function.
  qlmrNamespace().signupCore = { ...signupCoreModule, normalizeLook: () => 'dark' };
  const onSubmit = vi.fn();
  const form = open({ onSubmit });
  form.fill();
  form.submit();
  expect(onSubmit).toHaveBeenCalledWith(expect.objectContaining({ theme: 'dark' }));
});
