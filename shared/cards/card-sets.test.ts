/*
 * Runs one fixed list of sets through each sort order and through searches, and compares only
 * group labels and set names.
 */
import { expect, test } from 'vitest';
import { type CardSet, groupCardSets } from './card-sets';

const set = (name: string, releasedAt?: string, count = 1): CardSet => ({
  code: name.slice(0, 3).toUpperCase(),
  name,
  releasedAt,
  count,
});
/**
 * " " and "soon" contain no year, so both sets end up undated. Autumn and Winter share the count
 * 5, which makes the name decide between them.
 */
const sets = [
  set('Promos', ' '),
  set('Spring', '2023-03-01', 9),
  set('Autumn', '2023-10-01', 5),
  set('Winter', '2024-01-05', 5),
  set('Announced', 'soon'),
];
/**
 * Puts the label first and the names after it; the label is null where sets aren't grouped by
 * year.
 */
const outline = (options: Parameters<typeof groupCardSets>[1]) =>
  groupCardSets(sets, options).map(({ label, sets: grouped }) => [label, ...grouped.map(({ name }) => name)]);

test.each([
  [
    {},
    [
      ['2024', 'Winter'],
      ['2023', 'Autumn', 'Spring'],
      ['Undated', 'Announced', 'Promos'],
    ],
  ],
  [
    { sort: 'oldest' },
    [
      ['2023', 'Spring', 'Autumn'],
      ['2024', 'Winter'],
      ['Undated', 'Announced', 'Promos'],
    ],
  ],
  [{ sort: 'name' }, [[null, 'Announced', 'Autumn', 'Promos', 'Spring', 'Winter']]],
  [{ sort: 'count' }, [[null, 'Spring', 'Autumn', 'Winter', 'Announced', 'Promos']]],
  [{ query: ' WIN' }, [['2024', 'Winter']]],
  [{ query: 'aut', sort: 'name' }, [[null, 'Autumn']]],
  [{ query: 'summer', sort: 'name' }, []],
] as const)('sets grouped by %j', (options, groups) => {
  expect(outline(options)).toEqual(groups);
});
