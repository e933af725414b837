/*
 * Reads tournaments in their older stored forms through `TournamentRecord` and compares the result
 * with the current form. Every case goes through `tournamentOf`, so the conversions are tested as
 * part of reading a whole record. The expectations use `toMatchObject`, so fields that a case
 * doesn't list may have other values.
 */
import { expect, test } from 'vitest';
import { read } from '#shared/lib/reading';
import { TournamentRecord } from './tournaments';

/**
 * Adds an id, which `stored` may override, and throws on a failed read so that callers get a plain
 * tournament.
 */
function tournamentOf(stored: object) {
  const { success, output } = read(TournamentRecord, { id: 't1', ...stored });
  if (!success) throw new Error('The record could not be read as a tournament');
  return output;
}

const START = Date.parse('2027-01-05T19:00:00Z');
const IDLE = { mode: 'builtin', startedAt: null, pausedRemainingSec: null };

// `duration` is in minutes and `durationSec` in seconds: 45 becomes 45 * 60 = 2700. A length of 0
// leaves `startedAt` null even when the timer is marked as running.
test.each([
  [undefined, { ...IDLE, durationSec: 1800 }],
  [{ duration: 45 }, { ...IDLE, durationSec: 2700 }],
  [
    { duration: 45, running: true, startedAt: '2027-01-05T19:00:00Z' },
    { durationSec: 2700, startedAt: START },
  ],
  [
    { duration: 0, running: true, startedAt: '2027-01-05T19:00:00Z' },
    { ...IDLE, durationSec: 0 },
  ],
  [{ durationSec: 600, state: 'paused', pausedRemainingSec: 59.2 }, { pausedRemainingSec: 59.2 }],
  [
    { durationSec: 600, state: 'external' },
    { mode: 'external', durationSec: 600 },
  ],
])('the timer %j is converted to a clock', (timer, clock) => {
  expect(tournamentOf({ timer }).timer.clock).toMatchObject(clock);
});

test('old matches with a single ban and game are converted to the current form', () => {
  const players = { player1Id: 'ann', player2Id: 'bo' };
  const older = {
    ...players,
    id: 'm1',
    banFirstPlayerId: 'bo',
    player1Ban: 'monk',
    firstPlayerId: 'ann',
    player2SelectedHero: 'ninja',
  };
  // A list that isn't empty takes precedence over the single fields, so "monk" must not appear
  // among the bans.
  const newer = { ...players, id: 'm2', player1Ban: 'monk', bans: [{ by: 'bo', hero: 'pirate' }] };
  const [first, second] = tournamentOf({ rounds: [{ matches: [older, newer] }] }).rounds[0]?.matches ?? [];
  expect(first).toMatchObject({
    banRollWinnerId: 'bo',
    bans: [{ by: 'ann', hero: 'monk' }],
    firstPlayers: [{ game: 1, by: 'ann', choice: 'first' }],
    selections: [{ by: 'bo', hero: 'ninja', game: 1 }],
  });
  expect(second).toMatchObject({ bans: newer.bans, firstPlayers: [], selections: [] });
});

// In `formatConfigV2`, "swiss" still marks the first version, whereas "custom" exists in both and
// is kept as the second.
test.each([
  [
    { formatConfig: { preset: 'bring3ban1', name: 'Ours' } },
    { preset: 'b3b1_ranked', name: 'Ours', bring: 3 },
  ],
  [
    { formatConfig: { preset: 'custom', bring: 4, winLock: true } },
    { preset: 'custom', heroRule: 'lockout' },
  ],
  [{ formatConfigV2: { preset: 'swiss' } }, { preset: 'single_hero', legacySkipFirstPlayer: true }],
  [
    { formatConfigV2: { preset: 'custom', teamSize: 2, roundMinutes: 45 } },
    { preset: 'custom', teamSize: 2, roundMinutes: 45, heroRule: '' },
  ],
  [
    { formatConfigV2: { version: 2, preset: 'from the future', name: 'Next', structure: 'single_elim' } },
    { preset: 'from the future', name: 'Next', structure: 'single_elim' },
  ],
])('the known fields of the format %j are kept', (stored, format) => {
  expect(tournamentOf(stored).formatConfigV2).toMatchObject(format);
});
