/*
 * Plays through the login page as a user would: switching forms, signing in, restoring an account,
 * asking for a reset link, signing up, writing to support and exiting. The service is faked and
 * its recorded requests show what the forms send. Session state lives in a store shared by the
 * tests, so it is reset before each of them.
 */
import { act } from 'react';
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { NOBODY } from '../../core/session/auth-state';
import { useAuthStore } from '../../core/session/auth-store';
import { fill, press, pressKey, submitForm } from '../../core/testing/controls';
import { fakeService, refusal } from '../../core/testing/fake-service';
import { loadParts } from '../../core/testing/parts';
import { render } from '../../core/testing/render';
import { LoginPage } from './login-page';

const LOGIN = 'POST /api/auth/login';
const RESTORE = 'POST /api/auth/restore-account';
const RESET = 'POST /api/auth/forgot-password';
const REFUSED = { [LOGIN]: refusal(401, { error: 'Wrong name or password.' }) };

/**
 * Covers only the panel with the forms; the foot of the page and the dialogs are outside it.
 */
const shown = () => document.querySelector('.qlmr-login__panel')?.textContent;
const typed = (name: string) => document.querySelector<HTMLInputElement>(`[name="${name}"]`)?.value;
/**
 * Fields are told apart by their name, and buttons, which have none here, by their text.
 */
const focused = () => document.activeElement?.getAttribute('name') ?? document.activeElement?.textContent;

/**
 * The spaces around the name are deliberate: a test below expects them to be sent and kept as
 * typed.
 */
async function signIn() {
  await fill('username', ' ada ');
  await fill('password', 'secret');
  await submitForm();
}

beforeAll(loadParts);
// A pending restore left in the store would open the restore question instead of the sign-in form.
beforeEach(() => useAuthStore.setState({ ...NOBODY, deletionNotice: null }));
// Removes the stubbed desktop bridge even if its test fails halfway.
afterEach(() => vi.unstubAllGlobals());

test('the first field of each form gets the focus', async () => {
  render(<LoginPage />);
  expect(focused()).toBe('username');
  await press('Create Account');
  expect(focused()).toBe('username');
  await press('Sign In');
  await press('Forgot password?');
  expect(focused()).toBe('email');
  await press('Back to sign in');
  expect(focused()).toBe('username');
});

// The forms are unmounted by each switch, so the typed text survives only because the page holds
// it.
test('switching the form removes the error and keeps the typed text', async () => {
  const requests = fakeService(REFUSED);
  render(<LoginPage />);
  await signIn();
  expect(requests[0]?.body).toEqual({ username: ' ada ', password: 'secret' });
  expect(shown()).toContain('Wrong name or password.');

  await press('Create Account');
  await fill('email', 'ada@example.com');
  await press('Sign In');
  expect(shown()).not.toContain('Wrong name or password.');
  expect(typed('username')).toBe(' ada ');
  await press('Create Account');
  expect(typed('email')).toBe('ada@example.com');
});

test('the notice about the deleted account disappears at the next attempt to sign in', async () => {
  fakeService(REFUSED);
  useAuthStore.setState({ deletionNotice: { deletesOn: '2026-08-01T12:00:00' } });
  render(<LoginPage />);
  expect(shown()).toContain('scheduled for deletion on August 1, 2026');
  await signIn();
  expect(shown()).not.toContain('scheduled for deletion');
});

test('an account that is scheduled for deletion is restored only after the player has confirmed', async () => {
  // The service answers this sign-in without an error status; the code in the answer is what leads
  // to the question.
  const pending = { code: 'ACCOUNT_PENDING_DELETION', restoreToken: 'r1', deletesOn: '2026-08-01T12:00:00' };
  fakeService({ [LOGIN]: pending, [RESTORE]: refusal(410, { error: 'Too late.' }) });
  render(<LoginPage />);

  await signIn();
  expect(shown()).toContain('deletion on August 1, 2026. Restore it?');
  await press('Cancel');
  // Cancelling returns to the sign-in form with an empty password, so the next attempt has to type
  // it again.
  expect(typed('password')).toBe('');

  await signIn();
  await press('Restore account');
  expect(shown()).toContain('Too late.');
});

test.each([
  ['the answer', { message: 'Look at your inbox.' }, 'Look at your inbox.'],
  ['the refusal', refusal(429, { error: 'Slow down.' }), 'Slow down.'],
])('a request for a reset link shows %s', async (_, answer, message) => {
  const requests = fakeService({ [RESET]: answer });
  render(<LoginPage />);
  await press('Forgot password?');
  await fill('email', ' ada@example.com ');
  await submitForm();
  // The address is trimmed before it is sent, unlike the username in the sign-in form.
  expect(requests[0]?.body).toEqual({ email: 'ada@example.com' });
  expect(shown()).toContain(message);
});

test('the error of a refused sign-up is shown in its form', async () => {
  const requests = fakeService({ 'POST /api/auth/register': refusal(409, { error: 'That name is taken.' }) });
  render(<LoginPage />);
  await press('Create Account');
  const values = {
    username: 'ada',
    email: 'ada@example.com',
    password: 'secret',
    confirmPassword: 'secret',
    birthMonth: '4',
    birthDay: '23',
    birthYear: '1991',
  };
  // The fields are filled one after another, so that each change is added to the draft left by the
  // one before.
  for (const [name, value] of Object.entries(values)) await fill(name, value);
  await act(async () => document.querySelector<HTMLElement>('[data-su-input="acceptedTos"]')?.click());
  await submitForm();
  // The three birth fields are joined into one date with two-digit parts: month "4" becomes "04".
  expect(requests[0]?.body).toMatchObject({ acceptedTos: true, birthDate: '1991-04-23', theme: 'light' });
  expect(shown()).toContain('That name is taken.');
});

test('a support request is still there after the dialog was closed by mistake, until it is sent', async () => {
  fakeService({ 'POST /api/support/tickets': {} });
  render(<LoginPage />);
  await press('Contact support');
  const message = { category: 'bug', email: 'ada@example.com', subject: 'Dice', body: 'They roll uphill.' };
  for (const [name, value] of Object.entries(message)) await fill(name, value);
  // Escape closes the dialog without sending, and the text has to be there when it is opened
  // again.
  pressKey('Escape');
  await press('Contact support');
  expect(typed('body')).toBe(message.body);

  await press('Send request');
  await press('Close');
  await press('Contact support');
  // Only a sent request clears the text; closing alone doesn't, as checked above.
  expect(typed('body')).toBe('');
});

test('the button to exit only exists in the desktop application', async () => {
  const close = vi.fn();
  const { redraw } = render(<LoginPage />);
  // `press` rejects if there is no such button, which proves here that it isn't drawn.
  await expect(press('Exit Application')).rejects.toThrow();
  vi.stubGlobal('desktopBridge', { window: { close } });
  // The page looks for the bridge while rendering, so the stub takes effect only with another
  // render.
  redraw(<LoginPage />);
  await press('Exit Application');
  expect(close).toHaveBeenCalledOnce();
});
