/*
 * Tests the stored list of recent matchups: its order, its limit, its handling of invalid data and
 * its removal at sign-out.
 */
import { beforeEach, expect, test } from 'vitest';
import { beginSession, endSession } from '../../../core/session/session';
import { readRecentMatchups, recordRecentMatchup } from './recent-matchups';

const KEY = 'qv-recent-matchups';

beforeEach(() => localStorage.clear());

test('the latest pairs are kept without duplicates, whichever hero was on which side', () => {
  // These eight pairs fill the list. Recording `b` again only moves it to the front, and the pair
  // with `z` then pushes out the oldest, `a`.
  for (const hero of ['a', 'b', 'c', 'd', 'e', 'f', 'g', 'h']) recordRecentMatchup('ninja', hero);
  recordRecentMatchup('b', 'ninja');
  recordRecentMatchup('ninja', 'z');
  expect(readRecentMatchups()).toEqual([
    ['ninja', 'z'],
    ...['b', 'h', 'g', 'f', 'e', 'd', 'c'].map((hero) => [hero, 'ninja']),
  ]);
});

// A single malformed pair is enough to discard the whole list.
test.each(['?', '{}', '[["monk"]]', '[["monk", "ninja"], 5]', '[["monk", 5]]'])(
  'the invalid stored value %s is ignored',
  (text) => {
    localStorage.setItem(KEY, text);
    expect(readRecentMatchups()).toEqual([]);
  },
);

test('the pairs are removed when the player signs out', () => {
  beginSession({ token: 't1', playerId: 'p1', remember: true });
  recordRecentMatchup('monk', 'ninja');
  endSession();
  expect(localStorage.getItem(KEY)).toBeNull();
});
