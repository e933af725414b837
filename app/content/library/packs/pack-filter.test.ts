/*
 * Checks the pack filter rules on four made-up packs, going through the same functions the pack
 * list uses. The table of cases sets one choice on the empty filter and compares the names that
 * come out, in order. The later tests cover the search text and the way back to the default.
 */
import { expect, test } from 'vitest';
import type { LibraryPack } from './library-packs';
import { choosePackFacet, isPackFiltered, NO_PACK_FILTER, visiblePacks } from './pack-filter';

/**
 * The defaults describe a pack that isn't installed and has no update, so each entry below states
 * only what differs. The spread comes last so that it wins over them.
 */
const pack = (name: string, more: Partial<LibraryPack>): LibraryPack => ({
  id: name.toLowerCase(),
  name,
  version: '1.0.0',
  gameType: 'MTG',
  description: `The game of ${name}`,
  size: 10,
  imagesSize: 0,
  isInstalled: false,
  ...more,
});

/**
 * Deliberately not in name order, so a sort that does nothing is noticed. Élan has the least data
 * (5) but 20 of images, which makes it the largest pack by total size.
 */
const PACKS = [
  pack('Zebra', { isInstalled: true, newVersion: '1.1.0' }),
  pack('Élan', { gameType: 'LORCANA', size: 5, imagesSize: 20 }),
  pack('Fox', { isInstalled: true }),
  pack('Adder', {}),
];

const names = (filter: typeof NO_PACK_FILTER) => visiblePacks(PACKS, filter).map(({ name }) => name);

test.each([
  ['', '', ['Adder', 'Élan', 'Fox', 'Zebra']],
  ['status', 'installed', ['Fox', 'Zebra']],
  ['status', 'available', ['Adder', 'Élan']],
  ['status', 'update', ['Zebra']],
  ['game', 'LORCANA', ['Élan']],
  ['sort', 'name-desc', ['Zebra', 'Fox', 'Élan', 'Adder']],
  ['sort', 'size-desc', ['Élan', 'Adder', 'Fox', 'Zebra']],
  ['sort', 'size-asc', ['Adder', 'Fox', 'Zebra', 'Élan']],
  ['sort', 'installed-first', ['Fox', 'Zebra', 'Adder', 'Élan']],
])('with the %s filter %j the visible packs are %j', (facet, value, expected) => {
  expect(names(choosePackFacet(NO_PACK_FILTER, facet, value))).toEqual(expected);
});

test('a search looks at names and descriptions, and spaces alone count as no search', () => {
  // The name "Fox" can't contain "of f", so this match has to come from "The game of Fox",
  // whatever the case.
  expect(names({ ...NO_PACK_FILTER, query: ' OF F' })).toEqual(['Fox']);
  expect(names({ ...NO_PACK_FILTER, query: '  ' })).toHaveLength(4);
  expect(isPackFiltered({ ...NO_PACK_FILTER, query: '  ' })).toBe(false);
});

test('selecting the first option of a filter clears it', () => {
  const filter = choosePackFacet(NO_PACK_FILTER, 'status', 'installed');
  expect(isPackFiltered(filter)).toBe(true);
  // 'all' is recognised as a first option, and the missing value below becomes ''. Both remove the
  // status key.
  expect(choosePackFacet(filter, 'status', 'all')).toEqual(NO_PACK_FILTER);
  expect(choosePackFacet(filter, 'status')).toEqual(NO_PACK_FILTER);
});
