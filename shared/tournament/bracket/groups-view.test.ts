/*
 * Gives `groupsView` four players in a known order and checks ranks, marks, the qualification line
 * and the group names.
 */
import { expect, test } from 'vitest';
import { groupsView } from './groups-view';

/**
 * From ann with 3-0-0 and 9 points down to dan with 0-3-0 and none.
 */
const standings = ['ann', 'bob', 'cat', 'dan'].map((id, place) => ({
  id,
  name: id.toUpperCase(),
  wins: 3 - place,
  losses: place,
  draws: 0,
  matchPoints: 9 - 3 * place,
}));

test('each group has its own table in the order of the standings', () => {
  // The ids are listed worst first, so correct ranks can only come from the standings.
  const [first, second] = groupsView(
    [{ playerIds: ['dan', 'ann'] }, { playerIds: ['cat', 'bob'] }],
    standings,
  );
  expect(first).toEqual({
    name: 'Group A',
    rows: [
      { rank: 1, name: 'ANN', record: '3-0-0', points: 9, mark: null },
      { rank: 2, name: 'DAN', record: '0-3-0', points: 0, mark: null },
    ],
    cutAfter: null,
  });
  expect(second?.rows.map(({ name }) => name)).toEqual(['BOB', 'CAT']);
});

// In the second case bob is out but ranked above cat, who is through. An empty list is a known
// result, too: everybody is out and the line is above the first row.
test.each([
  [['ann', 'bob'], ['Q', 'Q', 'E', 'E'], 2],
  [['ann', 'cat'], ['Q', 'E', 'Q', 'E'], null],
  [[], ['E', 'E', 'E', 'E'], 0],
  [['ann', 'bob', 'cat', 'dan'], ['Q', 'Q', 'Q', 'Q'], 4],
])('when %j qualify, the line is only drawn if all of them are above it', (qualifiers, marks, cutAfter) => {
  const [table] = groupsView([{ playerIds: standings.map(({ id }) => id) }], standings, qualifiers);
  expect(table?.rows.map(({ mark }) => mark)).toEqual(marks);
  expect(table?.cutAfter).toBe(cutAfter);
});

test('after Group Z follow Group AA, Group AB and so on', () => {
  const names = groupsView(Array(53).fill({ playerIds: [] }), []).map(({ name }) => name);
  // Index 52 gives "BA": 52 / 26 - 1 = 1 is B, and the remainder 0 is A.
  expect([names[25], names[26], names[27], names[52]]).toEqual([
    'Group Z',
    'Group AA',
    'Group AB',
    'Group BA',
  ]);
});
