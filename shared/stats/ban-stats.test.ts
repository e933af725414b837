/*
 * Checks ranking, rates and highlights of bans on one shared list, which mixes rows counted by
 * place with rows counted by lobby.
 */
import { expect, test } from 'vitest';
import { banRows, banSummary, inPersonBanLeader } from './ban-stats';

const bans = [
  { name: 'Monk', total: 2, inPerson: 2, online: 0 },
  { name: 'Thor', total: 10, casual: 1, tournament: 4, ranked: 5 },
  { name: 'Loki', total: 4, inPerson: 3, online: 1 },
  { name: 'Druid', total: 0 },
];

test('rows are ranked and split by place with either kind of counts', () => {
  // Thor has only lobby counts: casual 1 + tournament 4 are in person, ranked 5 is online.
  expect(banRows(bans, 20).map((row) => [row.rank, row.name, row.inPerson, row.online, row.banRate])).toEqual(
    [
      [1, 'Thor', 5, 5, 50],
      [2, 'Loki', 3, 1, 20],
      [3, 'Monk', 2, 0, 10],
      [4, 'Druid', 0, 0, 0],
    ],
  );
});

test('heroes without bans are ignored in the summary and the highlights', () => {
  // Druid is left out, so the average is (50 + 20 + 10) / 3.
  expect(banSummary(bans, 20, 45)).toEqual({
    totalBans: 16,
    heroesBanned: 3,
    rosterPct: 6.7,
    avgBanRate: 26.7,
  });
  const { highestInPersonShare, mostBanned, lowestInTop } = inPersonBanLeader(banRows(bans, 20));
  // Monk's share is 100%, but 2 bans are too small a sample.
  expect(highestInPersonShare).toMatchObject({ row: { name: 'Loki' }, share: 75 });
  expect([mostBanned?.name, lowestInTop?.name]).toEqual(['Thor', 'Monk']);
  expect(inPersonBanLeader([])).toEqual({ highestInPersonShare: null, mostBanned: null, lowestInTop: null });
});
