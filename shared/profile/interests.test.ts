/*
 * Checks that a list of interests is reduced to known ones in a fixed order.
 */
import { expect, test } from 'vitest';
import { cleanInterests } from './interests';

test('unknown, duplicate and more than eight interests are removed', () => {
  expect(cleanInterests(['events', 'strategy', 'events', 'gambling', null])).toEqual(['strategy', 'events']);
  const all = ['collecting', 'deckbuilding', 'teaching', 'events', 'community', 'casual'];
  // All ten interests are given. "collecting" comes first here but last in `INTERESTS`, so the
  // limit of eight drops it.
  expect(cleanInterests([...all, 'competitive', 'cooperative', 'tcgs', 'strategy'])).not.toContain(
    'collecting',
  );
  expect(cleanInterests('events')).toEqual([]);
});
