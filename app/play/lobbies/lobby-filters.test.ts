/*
 * Runs the filters and the sorting over three fixed lobbies and compares the resulting codes,
 * including their order. Each filter case overrides only the fields it is about, on top of
 * `NO_FILTERS`.
 */
import { expect, test } from 'vitest';
import type { LobbySummary } from '#shared/api/lobbies';
import { filterLobbies, type LobbyFilters, NO_FILTERS, sortLobbies } from './lobby-filters';

const lobby = (code: string, fields: Partial<LobbySummary> = {}): LobbySummary => ({
  code,
  title: 'Tea',
  gameType: 'MTG',
  mode: '1v1',
  settings: {},
  playerCount: 1,
  maxPlayers: 2,
  createdAt: 0,
  ...fields,
});

/**
 * "ab" occurs in the code AB2Z and in the host name Crabby. The creation times 1, 3, 2 differ from
 * the list order, so an unsorted result would fail.
 */
const LOBBIES = [
  lobby('AB2Z', { createdAt: 1 }),
  lobby('QQQQ', { hostName: 'Crabby', tier: 'casual', createdAt: 3 }),
  lobby('WWWW', { gameType: 'DICE_THRONE', settings: { ranked: true }, playerCount: 2, createdAt: 2 }),
];
const codes = (lobbies: readonly LobbySummary[]) => lobbies.map(({ code }) => code);

test.each<[Partial<LobbyFilters>, string[]]>([
  [{}, ['AB2Z', 'QQQQ', 'WWWW']],
  [{ query: ' ab ' }, ['AB2Z', 'QQQQ']],
  [{ tier: 'ranked' }, ['WWWW']],
  [{ tier: 'unranked' }, ['AB2Z']],
  [{ game: 'MTG', tier: 'casual' }, ['QQQQ']],
  [{ mode: '2v2' }, []],
])('the filters %j match %j', (filters, expected) => {
  expect(codes(filterLobbies(LOBBIES, { ...NO_FILTERS, ...filters }))).toEqual(expected);
});

test('lobbies are sorted by age, newest first, or by the number of players', () => {
  expect(codes(sortLobbies(LOBBIES, 'recent'))).toEqual(['QQQQ', 'WWWW', 'AB2Z']);
  // WWWW leads with 2 players. The other two tie at 1, so the newer QQQQ comes before AB2Z.
  expect(codes(sortLobbies(LOBBIES, 'players'))).toEqual(['WWWW', 'QQQQ', 'AB2Z']);
});
