/*
 * Checks how filters become request parameters, toolbar filters and sort options, and how a
 * selection shrinks when the facets change. The sample facets are a list and a range with options,
 * and one of each without. The prune tests also check identity, because an unchanged selection
 * must come back as the same object.
 */
import { expect, test } from 'vitest';
import type { TcgFacet } from '#shared/api/cards';
import {
  cardSearchParams,
  cardSortOptions,
  facetFilterSpecs,
  pruneEnumSelection,
  pruneRangeSelection,
} from './card-filters';

const INK: TcgFacet = {
  id: 'ink',
  label: 'Ink',
  kind: 'enum',
  values: [{ value: 'Ruby' }, { value: 'Steel' }],
};
const COST: TcgFacet = { id: 'cost', label: 'Cost', kind: 'range', values: [], min: 1, max: 9 };
const EMPTY: TcgFacet = { id: 'artist', label: 'Artist', kind: 'enum-search', values: [] };
const UNBOUNDED: TcgFacet = { id: 'lore', label: 'Lore', kind: 'range', values: [] };

test('the request contains the complete selection', () => {
  // Sets keep the order in which they were selected, a limit of 0 is sent, and a limit of `null`
  // isn't.
  const filters = {
    selectedSets: ['B', 'A'],
    enumSelection: new Map([['ink', ['Ruby', 'Steel']]]),
    rangeSelection: new Map([
      ['cost', { min: 0, max: null }],
      ['lore', { min: null, max: 4 }],
    ]),
    query: 'goose & co',
    sort: 'cost-desc',
  };
  expect(String(cardSearchParams(filters, 2))).toBe(
    'page=2&pageSize=60&set=B&set=A&ink=Ruby&ink=Steel&costMin=0&loreMax=4&q=goose+%26+co&sort=cost-desc',
  );
});

test('empty facets have no filter, and each other one adds two sort orders', () => {
  const filters = facetFilterSpecs([INK, COST, EMPTY, UNBOUNDED], new Map([['ink', ['Ruby']]]), new Map());
  expect(filters).toMatchObject([
    { spec: { id: 'ink' }, state: { selected: ['Ruby'] } },
    { spec: { id: 'cost', min: 1, max: 9 }, state: { min: null, max: null } },
  ]);
  // Skips the two orders by name, which come first whatever the facets are.
  expect(cardSortOptions([INK, COST]).slice(2)).toEqual([
    { value: 'number', label: 'Number' },
    { value: 'ink', label: 'Ink (A–Z)' },
    { value: 'ink-desc', label: 'Ink (Z–A)' },
    { value: 'cost', label: 'Cost (low to high)' },
    { value: 'cost-desc', label: 'Cost (high to low)' },
  ]);
});

test.each([
  [[INK], ['Ruby'], ['Ruby']],
  [[INK], ['Amber', 'Ruby'], ['Ruby']],
  [[INK], ['Amber'], undefined],
  [[], ['Ruby'], undefined],
  [[{ ...INK, kind: 'range' as const }], ['Ruby'], undefined],
])('with the facets %j, the selection %j is reduced to %j', (facets, chosen, kept) => {
  const selection = new Map([['ink', chosen]]);
  const pruned = pruneEnumSelection(selection, facets);
  expect(pruned.get('ink')).toEqual(kept);
  // Equal lengths mean that nothing was removed. If no value is left, the entry is gone, `kept` is
  // undefined and the map must be a new one.
  expect(pruned === selection).toBe(kept?.length === chosen.length);
});

test.each([
  [[COST], { min: 1, max: 9 }, { min: 1, max: 9 }],
  [[COST], { min: 0, max: 5 }, { min: null, max: 5 }],
  [[COST], { min: 10, max: null }, undefined],
  [[{ ...COST, max: undefined }], { min: 100, max: null }, { min: 100, max: null }],
  [[{ ...UNBOUNDED, id: 'cost' }], { min: 1, max: null }, undefined],
  [[], { min: 1, max: null }, undefined],
])('with the facets %j, the range %j is reduced to %j', (facets, chosen, kept) => {
  const selection = new Map([['cost', chosen]]);
  const pruned = pruneRangeSelection(selection, facets);
  expect(pruned.get('cost')).toEqual(kept);
  // The chosen range itself survives only if both limits fit. For 0 to 5 in a facet from 1 to 9,
  // the minimum becomes `null` in a new object, so the map must be new too.
  expect(pruned === selection).toBe(pruned.get('cost') === chosen);
});
