/*
 * Checks how long toasts live and that they don't outlast a player's session. Fake timers stand in
 * for the real wait, and the second test begins a new session to empty the store.
 */
import { expect, test, vi } from 'vitest';
import { beginSession } from '../session/session';
import { useToastStore } from './toast-store';

test('toasts disappear after their time, or stay until they are dismissed', () => {
  vi.useFakeTimers();
  const { push, dismiss } = useToastStore.getState();
  const titles = () => useToastStore.getState().toasts.map(({ title }) => title);

  const kept = push({ title: 'kept', ttlMs: 0 });
  push({ title: 'usual' });
  push({ title: 'short', ttlMs: 2500 });
  // One millisecond before the default 6000, so 'usual' is still there while 'short' went at 2500.
  vi.advanceTimersByTime(5999);
  expect(titles()).toEqual(['kept', 'usual']);
  vi.advanceTimersByTime(60_000);
  expect(titles()).toEqual(['kept']);
  dismiss(kept);
  // Dismissing an id that is already gone must change nothing.
  dismiss(kept);
  expect(titles()).toEqual([]);
});

test("the next player doesn't see the toasts of the previous one", () => {
  useToastStore.getState().push({ title: 'Ada sent a message', ttlMs: 0 });
  beginSession({ token: 't2', playerId: 'p2', remember: false });
  expect(useToastStore.getState().toasts).toEqual([]);
});
