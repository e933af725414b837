/*
 * Checks the three-way merge of a starting state, the user's version and the newest version, for
 * records and for lists, and the picking of changed fields that goes with it.
 */
import { expect, test } from 'vitest';
import { changedFields, mergeChanges, mergeLists } from './merging';
import { fc } from './testing/luck';

test('changedFields only returns the fields that differ', () => {
  const before = { name: 'Hall', days: [1, 2], note: null };
  expect(changedFields({ name: 'Hall', days: [1], note: '' }, before)).toEqual({ days: [1], note: '' });
});

test('changes of two people to different parts of a record are combined', () => {
  const before = { look: { size: 'm', theme: 'neon' }, tags: ['dice'], seats: 4 };
  const mine = { look: { size: 'l', theme: 'neon' }, tags: ['dice', 'cards'], seats: 4 };
  const newest = { look: { size: 'm', theme: 'slate', logo: true }, tags: ['chess', 'dice'], seats: 6 };
  expect(mergeChanges(before, mine, newest)).toEqual({
    look: { size: 'l', theme: 'slate', logo: true },
    tags: ['chess', 'dice', 'cards'],
    seats: 6,
  });
});

// Each letter is one list entry. In the third row, b, c and d keep their relative order from
// `before`, so only a counts as moved. The newest order without it is d, b, c, and a goes in after
// c, its predecessor in `mine`.
test.each([
  ['what both have added', 'abc', 'abcx', 'yabc', 'yabcx'],
  ['what either has taken out', 'abc', 'ac', 'bc', 'c'],
  ['what I moved, in the order that others gave the rest', 'abcd', 'bcad', 'dabc', 'dbca'],
  ['what I put in after something that is gone', 'abc', 'abxc', 'ac', 'axc'],
  ['what I added where nothing is left of what I saw', 'a', 'ax', 'bc', 'bcx'],
  ['the same one twice', 'aba', 'abac', 'baba', 'babac'],
])('merging two changes of a list: %s', (_, before, mine, newest, merged) => {
  expect(mergeLists([...before], [...mine], [...newest]).join('')).toBe(merged);
});

test('a list with thousands of equal entries is merged quickly', () => {
  // Repeats are told apart by a running count, so each pause has its own match and only the
  // picture is new.
  const pauses = Array(4000).fill('pause');
  expect(mergeLists(pauses, [...pauses, 'picture'], pauses)).toEqual([...pauses, 'picture']);
});

test("without other changes the result is the user's own list", () => {
  // Six letters make repeated entries likely, which the merge must keep apart.
  const list = fc.array(fc.constantFrom(...'abcdef'));
  fc.assert(
    fc.property(list, list, (before, after) => {
      expect(mergeLists(before, after, before)).toEqual(after);
      expect(mergeLists(before, before, after)).toEqual(after);
    }),
  );
});
