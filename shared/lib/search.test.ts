/*
 * Checks which names a query finds and in what order.
 */
import { expect, test } from 'vitest';
import { filterOptionsByQuery, findByName } from './search';

// "po" begins both "pokemon" and "polish", which then sort by code units; "spoils" only contains
// it. A blank query keeps the given order.
test.each([
  ['dr', ['Red', 'Draw', 'Adrift'], ['Draw', 'Adrift']],
  [' PÓ ', ['Spoils', 'Pokémon', 'Polish'], ['Pokémon', 'Polish', 'Spoils']],
  ['  ', ['b', 'a'], ['b', 'a']],
  ['x', ['a'], []],
])('searching for %j in %j finds %j', (query, values, found) => {
  const options = values.map((value) => ({ value }));
  expect(filterOptionsByQuery(options, query).map(({ value }) => value)).toEqual(found);
});

test('names that start with the query come first', () => {
  const names = ['MarrowAndMint', 'Otto', 'RowanInk'];
  expect(findByName(names, ' rowan', (name) => name)).toEqual(['RowanInk', 'MarrowAndMint']);
});
