/*
 * Checks how draft counts are joined with hero statistics, then sorted, totalled and reduced to
 * highlights. Both tests share the same rows, in which picks, bans and games are missing in
 * different combinations.
 */
import { expect, test } from 'vitest';
import { draftHighlights, draftRows, draftTotals, sortDraftRows } from './draft-stats';

const drafted = (name: string, picks: number, bans: number) => ({
  characterSlug: name.toLowerCase(),
  characterName: name,
  picks,
  bans,
});
const stats = {
  totalDrafts: 8,
  characters: [drafted('Thor', 2, 3), drafted('Monk', 2, 0), drafted('Loki', 0, 3), drafted('Druid', 0, 0)],
};
const heroRow = (slug: string, picks: number, winRate: number) => ({
  characterSlug: slug,
  characterName: slug,
  picks,
  winRate,
  wins: 0,
  pickRate: 0,
});
/**
 * Druid has no hero row and Loki's has no picks, so the win rate of both is null rather than 0.
 */
const rows = draftRows(stats, [heroRow('monk', 2, 100), heroRow('thor', 5, 40), heroRow('loki', 0, 0)]);

test('rates are shares of all drafts, and heroes without games have no win rate', () => {
  expect(rows[0]).toEqual({
    slug: 'thor',
    name: 'Thor',
    picks: 2,
    bans: 3,
    pickRate: 25,
    banRate: 37.5,
    presence: 62.5,
    winRate: 40,
    games: 5,
  });
  expect(sortDraftRows(rows, 'winRate').map(({ name, winRate }) => [name, winRate])).toEqual([
    ['Monk', 100],
    ['Thor', 40],
    ['Druid', null],
    ['Loki', null],
  ]);
});

test('totals and highlights', () => {
  // 6 bans in 8 drafts are 0.75, rounded to 0.8. Three of 45 heroes were picked or banned, which
  // is 6.7%.
  expect(draftTotals(stats, 45)).toEqual({
    totalDrafts: 8,
    heroesDrafted: 2,
    avgPicksPerDraft: 0.5,
    totalBans: 6,
    avgBansPerDraft: 0.8,
    rosterPresencePct: 6.7,
  });
  const { mostPicked, mostBanned, highestWinRate } = draftHighlights(rows);
  // Monk's 100% comes from 2 games, too few to lead.
  expect([mostPicked?.name, mostBanned?.name, highestWinRate?.name]).toEqual(['Thor', 'Thor', 'Thor']);
  expect(draftTotals({ totalDrafts: 0, characters: [] }, 0)).toMatchObject({
    avgPicksPerDraft: 0,
    rosterPresencePct: 0,
  });
});
