/*
 * Checks how sets are added, removed and toggled as a group, and which label the picker shows for
 * a selection.
 */
import { expect, test } from 'vitest';
import { toggleInList } from '#shared/lib/lists';
import { addSetCodes, removeSetCodes, setSelectionLabel, toggleSetGroup } from './set-selection';

/**
 * Builds sets with consecutive codes: sets(2, 1) has c1 and c2.
 */
const sets = (count: number, from = 0) =>
  Array.from({ length: count }, (_, i) => ({ code: `c${from + i}`, name: `Set ${from + i}`, count: 1 }));
const codes = (count: number, from = 0) => sets(count, from).map(({ code }) => code);

test('adding sets stops at the limit and keeps the existing selection', () => {
  // The group runs from c185 to c214. Its first five sets are selected already, and of the 25 new
  // ones only c190 to c199 fit under the limit.
  expect(addSetCodes(codes(190), sets(30, 185))).toEqual(codes(200));
  expect(removeSetCodes(codes(4), sets(2, 1))).toEqual(['c0', 'c3']);
  expect(toggleInList(['a', 'b', 'a'], 'a')).toEqual(['b']);
  expect(toggleInList(['b'], 'a')).toEqual(['b', 'a']);
});

test('toggling a group deselects it only if all of its sets are selected', () => {
  expect(toggleSetGroup(['c0', 'c1', 'c9'], sets(2))).toEqual(['c9']);
  // The missing sets go behind the existing ones, whose order stays as it was.
  expect(toggleSetGroup(['c9', 'c1'], sets(3))).toEqual(['c9', 'c1', 'c0', 'c2']);
  // An empty group counts as "none" selected, so toggling it adds nothing and removes nothing.
  expect(toggleSetGroup(['c9'], [])).toEqual(['c9']);
});

const nameless = { code: 'x1', name: '', count: 1 };

// An empty and a complete selection share one label. A single set without a name, or one that is
// not in the list, is shown by its code.
test.each([
  { selection: [], allSets: sets(3), label: 'All sets' },
  { selection: codes(3), allSets: sets(3), label: 'All sets' },
  { selection: ['c1'], allSets: sets(3), label: 'Set 1' },
  { selection: ['x1'], allSets: [...sets(3), nameless], label: 'x1' },
  { selection: ['gone'], allSets: [], label: 'gone' },
  { selection: codes(200), allSets: sets(250), label: '200 of 250 sets (max)' },
  { selection: codes(2), allSets: sets(3), label: '2 sets' },
])('the picker has the label "$label"', ({ selection, allSets, label }) => {
  expect(setSelectionLabel(selection, allSets)).toBe(label);
});
