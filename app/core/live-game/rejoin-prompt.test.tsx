/*
 * Renders the prompt with its banner in a memory router and follows a match from signing in until
 * it is rejoined, dismissed or over. Each test starts with signIn(), then presses buttons or moves
 * the fake clock, which drives both the countdown and the polling. To change what the service says
 * later, a test installs a new fake answer, which takes effect at the next refresh.
 */
import { act } from 'react';
import { MemoryRouter } from 'react-router';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { LiveGame } from '#shared/api/live-game';
import { useAuthStore } from '../session/auth-store';
import { beginSession } from '../session/session';
import { Address, address } from '../testing/address';
import { press } from '../testing/controls';
import { fakeService } from '../testing/fake-service';
import { render } from '../testing/render';
import { RejoinPrompt } from './rejoin-prompt';

const NOW = Date.parse('2026-08-01T12:00:00Z');
const QUESTION = 'You have a match still running. Rejoin now?';

/** Signs in a player with this match and renders the prompt at the given path. */
async function signIn(details: Partial<LiveGame>, path = '/') {
  const game = { roomCode: 'HEARTH', opponents: ['Otto', 'deleted_0a1b2c3d'], ...details };
  // Has to be in place before rendering, because the prompt sends its first request as soon as it
  // mounts for a signed-in player.
  const requests = fakeService({ 'GET /api/me/live-game': { game } });
  beginSession({ token: 't1', playerId: 'p1', remember: false });
  useAuthStore.setState({ isAuthenticated: true });
  render(
    <MemoryRouter initialEntries={[path]}>
      <RejoinPrompt />
      <Address />
    </MemoryRouter>,
  );
  // Lets the first answer arrive and React render it, so that tests can check the dialog right
  // after signIn().
  await act(async () => {});
  return requests;
}

/**
 * Gives undefined if no element matches, which is how the tests recognize a hidden dialog or
 * banner.
 */
const text = (selector: string) => document.querySelector(selector)?.textContent;
const dialog = () => text('[role="dialog"]');
const banner = () => text('.qlmr-rejoin');
/**
 * The async variant also lets promises settle between timers, so answers to polled requests reach
 * the store during the wait.
 */
const wait = (ms: number) => act(async () => vi.advanceTimersByTimeAsync(ms));

beforeEach(() => void vi.useFakeTimers({ now: NOW }));
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test('a player is asked once to rejoin, then sees a banner until the match is forfeited', async () => {
  // 65,000 ms are 65 seconds, shown as "1:05".
  const requests = await signIn({ reconnectExpiresAt: NOW + 65_000 });
  expect(dialog()).toContain(`${QUESTION} You forfeit in 1:05 if you don't.`);
  expect(banner()).toBe('Match in progress vs Otto, Deleted player1:05Rejoin');
  await press('Not now');
  await wait(1000);
  expect(dialog()).toBeUndefined();
  expect(banner()).toBe('Match in progress vs Otto, Deleted player1:04Rejoin');

  // Now 59,000 ms have passed and 6000 are left. The next wait therefore covers both the poll at
  // 60,000 ms and the deadline at 65,000 ms, but not the poll at 30,000 ms.
  await wait(58_000);
  const before = requests.length;
  await wait(6000);
  expect(banner()).toBeUndefined();
  // One refresh at the deadline and one at the regular interval.
  expect(requests.length - before).toBe(2);
});

test('the question disappears when the match is forfeited', async () => {
  await signIn({ reconnectExpiresAt: NOW + 5000 });
  expect(dialog()).toContain(QUESTION);
  // The dialog has no timer of its own: the banner's refresh at 5000 ms receives this answer,
  // which clears the match and so closes the question.
  fakeService({ 'GET /api/me/live-game': { game: null } });
  await wait(6000);
  expect(dialog()).toBeUndefined();
});

test('rejoining opens the match, where neither question nor banner is shown', async () => {
  await signIn({});
  expect(dialog()).toContain(QUESTION);
  expect(dialog()).not.toContain('forfeit');
  await press('Rejoin');
  expect(address()).toBe('/game/HEARTH');
  // The address now equals the path of the match, so useWayBack() returns null for banner and
  // prompt alike.
  expect(banner()).toBeUndefined();
});

test("a dismissed banner doesn't come back for the same match", async () => {
  await signIn({ opponents: [] });
  await press('Not now');
  expect(banner()).toBe('Match in progressRejoin');
  await press('Dismiss');
  // One polling interval: the service reports the same room again, and its code is still among the
  // dismissed ones.
  await wait(30_000);
  expect(banner()).toBeUndefined();
});

test('the question disappears when the match ends, and a later match only shows the banner', async () => {
  await signIn({});
  fakeService({ 'GET /api/me/live-game': { game: null } });
  await wait(30_000);
  expect(dialog()).toBeUndefined();
  fakeService({ 'GET /api/me/live-game': { game: { roomCode: 'EMBER' } } });
  await wait(30_000);
  // The prompt was closed for good when the first match ended, and launchPending was used up by
  // the first answer.
  expect([dialog(), banner()]).toEqual([undefined, 'Match in progressRejoin']);
});

// Both cases end in useWayBack() returning null, the first by comparing paths and the second by
// checking the room code.
test.each([
  ['for a player who is already at the table', {}, '/game/HEARTH'],
  ['for an invalid room code', { roomCode: '../settings' }, '/'],
])('neither question nor banner is shown %s', async (_, game, path) => {
  await signIn(game, path);
  expect([dialog(), banner()]).toEqual([undefined, undefined]);
});
