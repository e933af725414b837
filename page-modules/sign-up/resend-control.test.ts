/*
 * Tests the resend button through the two screens that contain it, with fake timers instead of
 * real waiting. `open` puts a screen's markup into the document and returns the button, the
 * message line and a `press` function; the test then binds the screen with its own `onResend`. The
 * screens read their texts from the global namespace, so `signupCore` has to be installed before
 * their markup is built.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { signupCoreModule } from '#shared/account/page-modules';
import { qlmrNamespace } from '#shared/lib/qlmr';
import { bannerHtml, bindBanner } from './verify-banner';
import { bindVerify, verifyStepHtml } from './verify-step';

beforeEach(() => {
  vi.useFakeTimers();
  qlmrNamespace().signupCore = signupCoreModule;
});

afterEach(() => {
  vi.useRealTimers();
  // The namespace is global, so a changed waiting time would otherwise still be there in the next
  // test.
  delete (globalThis as { QLMR?: unknown }).QLMR;
});

function open(markup: string) {
  document.body.innerHTML = markup;
  const button = document.querySelector<HTMLButtonElement>('[data-su-resend]');
  const message = document.querySelector<HTMLElement>('[data-su-msg]');
  if (!button || !message) throw new Error('The resend button or its message line is missing');
  const press = async () => {
    button.click();
    // Advancing by 0 ms lets the promises started by the click settle without moving the
    // countdown.
    await vi.advanceTimersByTimeAsync(0);
  };
  return { button, message, press };
}

test('the button is disabled for a minute after an e-mail was sent', async () => {
  const onResend = vi.fn();
  const { button, message, press } = open(verifyStepHtml({ email: 'rolf@example.com' }));
  bindVerify(document.body, { onResend });
  expect(document.querySelector('.su-sub')?.textContent).toBe(
    'We sent a verification link to r***@example.com.',
  );

  await press();
  expect([button.textContent, message.textContent]).toEqual([
    'Resend email (60s)',
    'Verification email sent.',
  ]);
  // After 59 of the 60 seconds one is left, so the second press hits a disabled button and
  // `onResend` stays at one call.
  await vi.advanceTimersByTimeAsync(59_000);
  await press();
  expect([button.textContent, onResend.mock.calls.length]).toEqual(['Resend email (1s)', 1]);
  await vi.advanceTimersByTimeAsync(1000);
  await press();
  expect(onResend).toHaveBeenCalledTimes(2);
});

test('the host can set how long the button is disabled', async () => {
  for (const [seconds, label] of [
    [5, 'Resend email (5s)'],
    ['soon', 'Resend email (60s)'],
  ] as const) {
    // The value 'soon' isn't a number, so the default of 60 seconds applies.
    qlmrNamespace().signupCore = { ...signupCoreModule, RESEND_COOLDOWN_SECONDS: seconds };
    const { button, press } = open(verifyStepHtml());
    bindVerify(document.body, { onResend: () => {} });
    await press();
    expect(button.textContent).toBe(label);
  }
});

test('after an error the button can be pressed again at once', async () => {
  const onResend = vi.fn(() => Promise.reject(new Error('Server unavailable')));
  const { button, message, press } = open(bannerHtml());
  bindBanner(document.body, { onResend });
  await press();
  expect([button.disabled, message.hidden, message.textContent]).toEqual([
    false,
    false,
    'Server unavailable',
  ]);
  expect(message.classList).toContain('is-bad');
});

test('stops its countdown and ignores a late answer when the screen is closed', async () => {
  const { button, press } = open(bannerHtml());
  const resting = bindBanner(document.body, { onResend: vi.fn() });
  await press();
  resting.destroy();
  await vi.advanceTimersByTimeAsync(2000);
  // A countdown that was still running would show 58 seconds by now.
  expect(button.textContent).toBe('Resend email (60s)');

  const asking = open(bannerHtml());
  const binding = bindBanner(document.body, {
    // This answer takes 1000 ms, so it arrives after `destroy` and must not write a success
    // message.
    onResend: () => new Promise((resolve) => setTimeout(resolve, 1000)),
  });
  await asking.press();
  binding.destroy();
  await vi.advanceTimersByTimeAsync(2000);
  expect(asking.message.textContent).toBe('');
});
