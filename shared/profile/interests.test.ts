import { expect, test } from 'vitest';
import { cleanInterests } from './interests';

test('interests are known ones, each once, eight at most', () => {
  expect(cleanInterests(['events', 'strategy', 'events', 'gambling', null])).toEqual(['strategy', 'events']);
  const all = ['collecting', 'deckbuilding', 'teaching', 'events', 'community', 'casual'];
  expect(cleanInterests([...all, 'competitive', 'cooperative', 'tcgs', 'strategy'])).not.toContain(
    'collecting',
  );
  expect(cleanInterests('events')).toEqual([]);
});
