/*
 * Checks how stored records become round clocks: old timers in minutes are converted, and newer
 * clocks in seconds are repaired. Expectations list only the fields that differ from a default
 * clock, so everything else must have its default value.
 */
import { expect, test } from 'vitest';
import { defaultRoundClock } from './round-clock';
import { migrateTimer } from './timer-migration';

const STARTED = Date.UTC(2026, 2, 7, 18);

// A duration of 30 or one stored as text gives way to the format's 45 minutes, but 50 is kept. 2
// is raised to the minimum of 5 minutes. A start instant counts only if the timer was running.
test.each([
  [null, { roundMinutes: 45, extraTurns: 3 }, { durationSec: 2700, extraTurns: 3 }],
  [{ duration: 30, running: false }, { roundMinutes: 45 }, { durationSec: 2700 }],
  [{ duration: '50' }, { roundMinutes: 45 }, { durationSec: 2700 }],
  [{ duration: 50 }, { roundMinutes: 45 }, { durationSec: 3000 }],
  [{ duration: 2 }, {}, { durationSec: 300 }],
  [
    { duration: 50, running: true, startedAt: '2026-03-07T18:00:00Z' },
    {},
    { durationSec: 3000, startedAt: STARTED },
  ],
  [{ duration: 50, running: false, startedAt: STARTED }, {}, { durationSec: 3000 }],
])('the old timer %j with the options %j becomes a clock with %j', (timer, options, fields) => {
  expect(migrateTimer(timer, options)).toEqual({ ...defaultRoundClock(), ...fields });
});

// A rest of 950 is cut to the length of 900 and cancels the start; -1 is no valid pause, so the
// start stays.
test.each([
  [{ durationSec: 100 }, { durationSec: 300 }],
  [{ durationSec: 900.5, startedAt: 'yesterday' }, { durationSec: 1800 }],
  [
    { durationSec: 900, startedAt: STARTED, pausedRemainingSec: 950 },
    { durationSec: 900, pausedRemainingSec: 900 },
  ],
  [
    { durationSec: 900, startedAt: STARTED, pausedRemainingSec: -1 },
    { durationSec: 900, startedAt: STARTED },
  ],
  [
    { durationSec: 900, mode: 'external', extraTurns: 11 },
    { durationSec: 900, mode: 'external' },
  ],
])('the stored clock %j is read as one with %j', (clock, fields) => {
  expect(migrateTimer(clock)).toEqual({ ...defaultRoundClock(), ...fields });
});

test("the format's current settings replace those stored in the clock", () => {
  const stored = { ...defaultRoundClock(), extraTurns: 5 };
  const options = { mode: 'external', extraTurns: 0, roundMinutes: 60 };
  // The 60 minutes have no effect because the stored length is valid, whereas 0 extra turns do
  // replace the 5.
  expect(migrateTimer(stored, options)).toEqual({ ...stored, mode: 'external', extraTurns: 0 });
});
