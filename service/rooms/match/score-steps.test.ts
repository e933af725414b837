/*
 * Checks how scoreAfter merges values that two clients send at the same time or far apart. play
 * passes each value on with the changes so far, as the result depends on that history.
 */
import { expect, test } from 'vitest';
import { type ScoreChange, scoreAfter } from './score-steps';

/** Applies the values that two clients send to a total of 40, and returns the result. */
function play(...sent: readonly (readonly [playerId: string, given: number, at: number])[]) {
  const changes: ScoreChange[] = [];
  let total = 40;
  for (const [playerId, given, at] of sent) {
    const value = scoreAfter(changes, total, { playerId, given, at });
    // A refused value ends the run, so null is the expected total in such a case.
    if (value === null) return null;
    // Recorded before total is updated, because before and step need the old total.
    changes.push({ playerId, given, before: total, step: value - total, at });
    total = value;
  }
  return total;
}

// In "both at once", b's first 39 is one below the 40 it still showed, so the total falls from 39
// to 38. One more step each gives 36.
test.each([
  [
    'one after the other',
    37,
    [
      ['a', 39, 0],
      ['a', 38, 300],
      ['b', 37, 5000],
    ],
  ],
  [
    'both at once',
    36,
    [
      ['a', 39, 0],
      ['b', 39, 100],
      ['a', 38, 300],
      ['b', 38, 350],
    ],
  ],
  [
    'both in the same direction, one over a slow connection',
    36,
    [
      ['a', 39, 0],
      ['a', 38, 250],
      ['a', 37, 500],
      ['b', 38, 600],
    ],
  ],
  [
    'a correction some seconds later',
    38,
    [
      ['a', 39, 0],
      ['a', 38, 250],
      ['a', 37, 500],
      ['b', 38, 5000],
    ],
  ],
  [
    'a step that arrives late after an outage',
    39,
    [
      ['a', 39, 0],
      ['a', 38, 900],
      ['b', 41, 6000],
    ],
  ],
  [
    'both in opposite directions, with a pause after which the newest total is shown',
    40,
    [
      ['a', 39, 0],
      ['b', 40, 600],
      ['a', 39, 1200],
      ['b', 40, 1800],
    ],
  ],
  [
    'a typed number',
    25,
    [
      ['a', 30, 0],
      ['b', 25, 5000],
    ],
  ],
  [
    'two typed numbers at once',
    null,
    [
      ['a', 30, 0],
      ['b', 35, 300],
    ],
  ],
] as const)('the total after changes by two players: %s', (_, total, sent) => {
  expect(play(...sent)).toBe(total);
});
