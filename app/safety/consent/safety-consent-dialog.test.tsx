/*
 * Runs the dialog, its store and the requests together against a faked service, with the agreed
 * version held in a variable. The tests follow an answer from the button to the callers that wait
 * for it, to the account and to the session. Where the order of requests matters, they read the
 * list that `fakeService` returns.
 */
import { act } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { currentConsentVersion, setSafetyConsentProvider } from '../../core/session/safety-consent';
import { endSession } from '../../core/session/session';
import { press, pressKey } from '../../core/testing/controls';
import { fakeService, refusal } from '../../core/testing/fake-service';
import { render } from '../../core/testing/render';
import { useToastStore } from '../../core/toasts/toast-store';
import { ensureSafetyConsent, showSafetyConsent } from './consent-store';
import { grantSafetyConsentOrWarn } from './grant-consent';
import { SafetyConsentDialog } from './safety-consent-dialog';

const GRANT = 'POST /api/me/safety-capture-consent';
const REVOKE = 'DELETE /api/me/safety-capture-consent';
const granted = (version: string) => ({ [GRANT]: { safetyCaptureConsentVersion: version } });

let consent: string | null;
// The app reads and writes the consent through this object. The player counts as signed in
// throughout, which the toast after declining depends on.
setSafetyConsentProvider({
  consentVersion: () => consent,
  isAuthenticated: () => true,
  setConsentVersion(version) {
    consent = version;
  },
  refreshConsent: async () => true,
});

// The consent and the toasts are held outside the tests, so each test has to start without those
// of the one before.
beforeEach(() => {
  consent = null;
  useToastStore.setState({ toasts: [] });
  vi.spyOn(console, 'error').mockImplementation(() => {});
});

const dialog = () => document.querySelector('[role="dialog"]');
const toasts = () => useToastStore.getState().toasts.map(({ title }) => title);

const tick = () => act(async () => document.querySelector<HTMLElement>('[type="checkbox"]')?.click());

/**
 * The promise is returned inside an object, because an async function would wait for a bare one.
 * That settles only when the player answers, so the test would hang before it could press a
 * button.
 */
async function ask() {
  let answer: Promise<boolean> = Promise.resolve(false);
  await act(async () => {
    answer = ensureSafetyConsent();
  });
  return { answer };
}

test('all callers that wait for the consent continue after the player has agreed and it was saved', async () => {
  render(<SafetyConsentDialog />);
  const [first, second] = [await ask(), await ask()];
  expect(document.querySelector('[role="dialog"] button:disabled')?.textContent).toBe('I agree');
  await tick();

  // A refused request leaves the dialog open and both callers waiting, so that the second attempt
  // can still answer them.
  const requests = fakeService({ [GRANT]: refusal(500) });
  await press('I agree');
  expect(document.querySelector('[role="alert"]')?.textContent).toBe(
    'Could not save your consent. Please try again.',
  );

  fakeService(granted('1'));
  await press('I agree');
  expect(await Promise.all([first.answer, second.answer])).toEqual([true, true]);
  // `requests` belongs to the first fake, so this is the body of the refused attempt.
  expect(requests[0]?.body).toEqual({ version: '1' });
  expect(dialog()).toBeNull();

  expect(await ensureSafetyConsent()).toBe(true);
  expect(dialog()).toBeNull();
});

test('after declining, no caller continues and each shows a toast', async () => {
  render(<SafetyConsentDialog />);
  const [first, second] = [await ask(), await ask()];
  // Escape counts as declining, and each of the two callers pushes its own toast.
  await act(async () => void pressKey('Escape'));
  expect(await Promise.all([first.answer, second.answer])).toEqual([false, false]);
  expect(toasts()).toEqual(['Webcam Play needs safety capture', 'Webcam Play needs safety capture']);

  useToastStore.setState({ toasts: [] });
  // Nobody waits for an answer when the dialog is opened this way, so declining shows no toast.
  act(showSafetyConsent);
  await press('Not now');
  expect(dialog()).toBeNull();
  expect(toasts()).toEqual([]);
});

test('the last answer counts, even if an earlier request is still running', async () => {
  // Holds the answer to the grant back until the test calls it, so that the player can change
  // their mind while the request is running.
  let save = (_answer: object) => {};
  const requests = fakeService({
    [GRANT]: () => new Promise((resolve) => (save = resolve)),
    [REVOKE]: new Response(),
  });
  const calls = () => requests.map(({ call }) => call);
  render(<SafetyConsentDialog />);
  const { answer } = await ask();
  await tick();
  await press('I agree');
  await press('Not now');
  expect(await answer).toBe(false);
  // The caller has its answer already, but the withdrawal waits in the queue behind the running
  // grant.
  expect(calls()).toEqual([GRANT]);
  await act(async () => save({ safetyCaptureConsentVersion: '1' }));
  expect(calls()).toEqual([GRANT, REVOKE]);
  // Declining has made the grant outdated, so its late success isn't applied to the session.
  expect(currentConsentVersion()).toBeNull();

  await ask();
  await tick();
  await press('I agree');
  await act(async () => save({ safetyCaptureConsentVersion: '1' }));
  expect(calls()).toEqual([GRANT, REVOKE, GRANT]);
  expect(currentConsentVersion()).toBe('1');
});

test('the service decides which version is saved, and a late answer doesn’t affect the next session', async () => {
  // The session takes the version from the service's answer, 2, and not the one that was sent.
  fakeService(granted('2'));
  await grantSafetyConsentOrWarn(true);
  expect(currentConsentVersion()).toBe('2');

  fakeService({
    [GRANT]: () => {
      // The session ends while the request is running, so the 1 that arrives afterwards must not
      // replace the 2.
      endSession();
      return { safetyCaptureConsentVersion: '1' };
    },
  });
  await grantSafetyConsentOrWarn(true);
  expect(currentConsentVersion()).toBe('2');
});

test('the onboarding continues without a consent, and shows a toast if it could not be saved', async () => {
  const requests = fakeService({});
  expect(await grantSafetyConsentOrWarn(false)).toBe(false);
  // Without the player's agreement no request is sent at all.
  expect(requests).toEqual([]);
  expect(await grantSafetyConsentOrWarn(true)).toBe(false);
  expect(toasts()).toEqual(['Consent not saved']);
});
