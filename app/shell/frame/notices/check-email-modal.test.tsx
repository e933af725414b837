/*
 * Tests the modal with a fake clock, a fake service and a mocked refreshEmailVerified in the auth
 * store. The mock only records its calls and changes no state, so the tests set emailVerified
 * themselves where the real function would have learned it.
 */
import { act } from 'react';
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { notifyEmailUnverified } from '../../../core/api/refusals';
import { useAuthStore } from '../../../core/session/auth-store';
import { fakeService } from '../../../core/testing/fake-service';
import { loadParts } from '../../../core/testing/parts';
import { render } from '../../../core/testing/render';
import { CheckEmailModal } from './check-email-modal';

const refreshEmailVerified = vi.fn(async () => true);

beforeAll(loadParts);
beforeEach(() => {
  vi.useFakeTimers({ now: 1_000_000 });
  refreshEmailVerified.mockClear();
  fakeService({});
  useAuthStore.setState({
    isAuthenticated: true,
    emailVerified: null,
    email: 'ada@b.c',
    refreshEmailVerified,
  });
});

afterEach(() => vi.useRealTimers());

const banner = () => document.querySelector('[data-su-banner]');
const dialog = () => document.querySelector('[role="dialog"]');

test('the dialog opens on a refusal, even if the client learns only afterwards that the address is unverified', () => {
  render(<CheckEmailModal />);
  expect(banner()).toBeNull();
  // With emailVerified still null, the refusal marks the dialog as open and asks for a refresh,
  // but nothing is rendered until the state becomes false.
  act(notifyEmailUnverified);
  expect(refreshEmailVerified).toHaveBeenCalledOnce();
  expect(dialog()).toBeNull();

  act(() => useAuthStore.setState({ emailVerified: false }));
  expect(dialog()?.textContent).toContain('a***@b.c');
  act(() => dialog()?.querySelector<HTMLElement>('[data-su-continue]')?.click());
  expect([banner(), dialog()]).toEqual([expect.anything(), null]);

  // The second refusal opens the dialog again, so that verification has to remove both the dialog
  // and the banner.
  act(notifyEmailUnverified);
  act(() => useAuthStore.setState({ emailVerified: true }));
  expect([banner(), dialog()]).toEqual([null, null]);
});

test('the address is checked when the player returns to the window, but not too often', () => {
  useAuthStore.setState({ emailVerified: false });
  render(<CheckEmailModal />);
  // Returning at 0 s triggers a check, 10 s is too soon, and 20 s triggers another, so the running
  // totals are 1, 1 and 2.
  const checks = [0, 10, 20].map((seconds) => {
    vi.setSystemTime(1_000_000 + seconds * 1000);
    act(() => window.dispatchEvent(new Event('focus')));
    return refreshEmailVerified.mock.calls.length;
  });
  expect(checks).toEqual([1, 1, 2]);
});
