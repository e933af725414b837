/*
 * Checks sorting, highlights, player changes and the insight sentences on the same small sets of
 * decks and formats. The rows are chosen to collide: two decks have equal shares, two formats have
 * equal players, and one deck has a perfect win rate from too few games.
 */
import { expect, test } from 'vitest';
import { type MetaRow, metaHighlights, playerCountDeltas, sortMetaRows } from './deck-meta';
import { metaInsights } from './meta-insights';

const deck = (name: string, share: number, winRate: number, more: Partial<MetaRow> = {}): MetaRow => ({
  key: name,
  name,
  share,
  prevShare: null,
  winRate,
  games: 10,
  players: 1,
  ...more,
});
const decks = [
  deck('Burn', 12.5, 50, { prevShare: 10.25 }),
  deck('Control', 12.5, 55.04, { games: 20, prevShare: 12 }),
  deck('Fluke', 1, 100, { games: 2, players: 4 }),
];
const formats = [
  { id: 'old', name: 'Old', players: 3, prevPlayers: 4 },
  { id: 'new', name: 'New', players: 3, prevPlayers: 0 },
  { id: 'first', name: 'First', players: 5, prevPlayers: null },
];

test("equal decks are sorted by games, and decks with few games can't have the highest win rate", () => {
  expect(sortMetaRows(decks, 'share').map(({ name }) => name)).toEqual(['Control', 'Burn', 'Fluke']);
  const { highestWinRate, mostPlayers } = metaHighlights(decks);
  expect([highestWinRate?.name, mostPlayers?.name]).toEqual(['Control', 'Fluke']);
});

test('a format without earlier players is new and has no percentage', () => {
  // New and Old both have 3 players and are sorted by name. Old fell from 4 to 3, which is -25%. A
  // null count means there is nothing to compare with, so First isn't new.
  expect(playerCountDeltas(formats)).toEqual([
    { id: 'first', name: 'First', players: 5, deltaPct: null, isNew: false },
    { id: 'new', name: 'New', players: 3, deltaPct: null, isNew: true },
    { id: 'old', name: 'Old', players: 3, deltaPct: -25, isNew: false },
  ]);
});

test('insights have no duplicates, and whole numbers have no decimal places', () => {
  // Control also has the best proven win rate, but is named only once. Burn's change is 12.5 -
  // 10.25 = 2.25, rounded to 2.3.
  expect(metaInsights({ decks, formats })).toEqual([
    'Control is the most played deck at 12.5%.',
    'Burn is gaining popularity (+2.3 pts).',
    'First is the most played format.',
  ]);
  expect(metaInsights({ decks: [...decks, deck('Ramp', 2, 60.04)] })[1]).toBe(
    'Ramp has the highest win rate at 60%.',
  );
  expect(metaInsights({ decks: [] })).toEqual([]);
});
