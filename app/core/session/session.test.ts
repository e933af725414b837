/*
 * Checks which sessions are kept on the device and when two sessions count as the same. Each test
 * loads its own copy of the module, because the module keeps the session in variables.
 */
import { beforeEach, expect, test, vi } from 'vitest';

async function freshSession() {
  // The next import runs the module again and reads localStorage, as a restart would. Copies
  // imported earlier keep their own variables.
  vi.resetModules();
  return import('./session');
}

beforeEach(() => localStorage.clear());

test('a session survives a restart only if it is remembered', async () => {
  const first = await freshSession();
  first.beginSession({ token: 't1', playerId: 'p1', remember: true });
  expect((await freshSession()).sessionToken()).toBe('t1');

  first.beginSession({ token: 't2', playerId: 'p2', remember: false });
  expect(first.sessionToken()).toBe('t2');
  expect(localStorage.length).toBe(0);
  expect((await freshSession()).sessionToken()).toBeNull();
});

test('a new session of the same player isn’t the same session', async () => {
  const { beginSession, endSession, sameSession } = await freshSession();
  beginSession({ token: 't1', playerId: 'p1', remember: true });
  const isSame = sameSession();
  expect(isSame()).toBe(true);
  endSession();
  // Token and player are equal on purpose: what counts is that the session was ended in between.
  beginSession({ token: 't1', playerId: 'p1', remember: true });
  expect(isSame()).toBe(false);
});
