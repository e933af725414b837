/*
 * Checks that the remaining time follows the service's time instead of the local one, and that an
 * open desk updates the digits by itself.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { deskWith } from '#modules/tournament-console/testing/desk-with';
import { sampleTournament } from '#modules/tournament-console/testing/sample-tournament';
import { installTournamentModules } from '#shared/tournament/page-modules';
import { clockOf, runningTime } from './clock';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test('counts down in service time', async () => {
  installTournamentModules();
  // The service is an hour ahead. Of 300 seconds 60 have passed, which leaves 240, and two seconds
  // later 238, shown as 3:58.
  const serverNow = Date.now() + 3_600_000;
  const clock = { mode: 'builtin', durationSec: 300, startedAt: serverNow - 60_000 };
  const { desk } = deskWith({}, sampleTournament({ timer: { clock, serverNow } }));
  const display = document.createElement('p');
  display.innerHTML = runningTime().toString();
  desk.frame.root.append(display);
  await vi.advanceTimersByTimeAsync(2000);
  expect(display.textContent).toBe('3:58');
  expect(clockOf(desk)).toMatchObject({ state: 'running', remainingSec: 238 });
});
