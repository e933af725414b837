import { expect, test } from 'vitest';
import { filterOptionsByQuery } from './search';

test.each([
  ['dr', ['Red', 'Draw', 'Adrift'], ['Draw', 'Adrift']],
  [' PÓ ', ['Spoils', 'Pokémon', 'Polish'], ['Pokémon', 'Polish', 'Spoils']],
  ['  ', ['b', 'a'], ['b', 'a']],
  ['x', ['a'], []],
])('%j over %j finds %j', (query, values, found) => {
  const options = values.map((value) => ({ value }));
  expect(filterOptionsByQuery(options, query).map(({ value }) => value)).toEqual(found);
});
