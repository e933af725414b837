/*
 * Draws brackets as short texts and compares them with what `bracketView` should show before,
 * during and after play. The brackets come from the real `singleElimBracket` and `advanceBracket`,
 * so the view is tested on the data it gets from them. All tests share one context and change only
 * the parts they are about.
 */
import { expect, test } from 'vitest';
import { type BracketViewContext, bracketView, columnTitle } from './bracket-view';
import { advanceBracket, type EliminationBracket, singleElimBracket } from './elimination-bracket';

const IDS = ['ann', 'bob', 'cat', 'dan', 'eve', 'fay'];
/**
 * Match 0-0 is a bye, yet it has a table here, to show that the view drops it.
 */
const context: BracketViewContext = {
  players: Object.fromEntries(IDS.map((id, index) => [id, { name: id.toUpperCase(), seed: index + 1 }])),
  matches: { '0-1': { table: 7 }, '0-0': { table: 8 } },
  gamesPerMatch: 1,
};

/** Writes each match as "side score – side score (status)". */
function drawn(bracket: EliminationBracket, changes: Partial<BracketViewContext> = {}) {
  const view = bracketView(bracket, { ...context, ...changes });
  const columns = view.columns.map(({ title, matches }) => [
    title,
    ...matches.map(({ a, b, status }) => {
      // A null score becomes an empty text, hence the two spaces in a row in the expected lines.
      const [sideA, sideB] = [a, b].map(({ name, score, state }) => [name, score ?? '', state].join(' '));
      return `${sideA} – ${sideB} (${status})`;
    }),
  ]);
  return { ...view, columns };
}

const fresh = singleElimBracket(IDS);
/**
 * Six players need a bracket of eight, so ann and bob have byes in slots 0 and 2. These two
 * results complete the round and pair ann with eve and bob with cat.
 */
const semifinals = advanceBracket(fresh, { '0-1': 'eve', '0-3': 'cat' });

test('a new bracket shows byes, open matches and the players who wait for them', () => {
  const { columns, header, champion } = drawn(fresh);
  expect(columns).toEqual([
    [
      'Quarterfinal',
      'ANN  winner – Bye  bye (bye)',
      'DAN  pending – EVE  pending (live)',
      'BOB  winner – Bye  bye (bye)',
      'CAT  pending – FAY  pending (live)',
    ],
    ['Semifinal', 'ANN  pending – TBD  tbd (pending)', 'BOB  pending – TBD  tbd (pending)'],
    ['Final', 'TBD  tbd – TBD  tbd (pending)'],
  ]);
  expect(header).toEqual({ roundLabel: 'Quarterfinal', tablesTotal: 2, tablesReported: 0 });
  expect(champion).toBeNull();
  const tables = bracketView(fresh, context).columns[0]?.matches.map(({ table }) => table);
  expect(tables).toEqual([null, 7, null, null]);
});

test('the header counts the tables of the current round', () => {
  // One of two semifinals is decided, so no final is added and round 1 stays the current one.
  const half = advanceBracket(semifinals, { '1-0': 'ann' });
  expect(drawn(half).header).toEqual({ roundLabel: 'Semifinal', tablesTotal: 2, tablesReported: 1 });
  expect(drawn(half).columns[1]).toEqual([
    'Semifinal',
    'ANN 1 winner – EVE 0 loser (final)',
    'BOB  pending – CAT  pending (live)',
  ]);
});

test('a finished bracket shows its champion', () => {
  const final = advanceBracket(semifinals, { '1-0': 'eve', '1-1': 'bob' });
  const { champion, header } = drawn(advanceBracket(final, { '2-0': 'bob' }));
  expect(champion).toEqual({ name: 'BOB', seed: 2 });
  expect(header).toEqual({ roundLabel: 'Complete', tablesTotal: 0, tablesReported: 0 });
});

const won = (winnerId: string) => ({ winnerId, isDraw: false });

// Only the first record gives a score: eve leads 2 to 1, and the drawn game counts for nobody. In
// the others the games contradict the winner, the match is marked as a draw, or there are no
// games.
test.each([
  [{ games: [won('ann'), { isDraw: true }, won('eve'), won('eve')] }, 'ANN 1 loser – EVE 2 winner (final)'],
  [{ games: [won('ann')] }, 'ANN  loser – EVE  winner (final)'],
  [{ games: [won('eve')], isDraw: true }, 'ANN  loser – EVE  winner (final)'],
  [{}, 'ANN  loser – EVE  winner (final)'],
])('a best of 3 with %j is shown as %s', (record, match) => {
  const decided = advanceBracket(semifinals, { '1-0': 'eve' });
  const { columns } = drawn(decided, { gamesPerMatch: 3, matches: { '1-0': record } });
  expect(columns[1]?.[1]).toBe(match);
});

test("unknown players and broken brackets don't cause errors", () => {
  // Plain objects inherit a `constructor`, so this id is only unknown if the lookup is limited to
  // own properties.
  expect(drawn(singleElimBracket(['ann', 'constructor'])).columns).toEqual([
    ['Final', 'ANN  pending – Player  pending (live)'],
  ]);
  // Six isn't a power of two, so the bracket counts as having no rounds.
  expect(drawn({ size: 6, rounds: [] }).columns).toEqual([]);
  expect(columnTitle(8)).toBe('Round of 16');
});
