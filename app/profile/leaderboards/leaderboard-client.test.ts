/*
 * Checks the caching and the error types of the leaderboard client against a fake service. The
 * recorded requests show whether a call reached the service or was answered without it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { MINUTE_MS } from '#shared/lib/dates';
import { fakeService, refusal } from '../../core/testing/fake-service';
import {
  DeckNotFoundError,
  fetchDeckArchetype,
  fetchDeckMeta,
  fetchFormatStats,
  fetchHeroStats,
} from './leaderboard-client';

// Just the date is faked, so that the cache's age can be set by hand while promises and timers run
// normally.
beforeEach(() => vi.useFakeTimers({ toFake: ['Date'] }));
afterEach(() => vi.useRealTimers());

test("an answer is cached for a minute, a failure isn't", async () => {
  const path = 'GET /api/leaderboard/DICE_THRONE/characters';
  let answer: object = refusal(500);
  const requests = fakeService({ [path]: () => answer });
  await expect(fetchHeroStats()).rejects.toThrow('Failed to load');
  answer = { characters: [], totalGames: 7 };
  expect(await fetchHeroStats()).toMatchObject({ totalGames: 7 });
  // One millisecond before the minute is over, the answer still comes from the cache. The two
  // requests so far are the failed one and the one after it.
  vi.setSystemTime(Date.now() + MINUTE_MS - 1);
  await fetchHeroStats();
  expect(requests).toHaveLength(2);
  vi.setSystemTime(Date.now() + 1);
  await fetchHeroStats();
  expect(requests).toHaveLength(3);
});

test("a deck that isn't public throws another error than a failed request", async () => {
  const requests = fakeService({
    'GET /api/leaderboard/MTG/decks/r%2Fb?window=all': refusal(404),
    'GET /api/leaderboard/MTG/decks?window=all&format=a%26b': refusal(404),
    'GET /api/leaderboard/MTG/formats': {},
  });
  await expect(fetchDeckArchetype('MTG', 'r/b', 'all')).rejects.toThrow(DeckNotFoundError);
  await expect(fetchDeckMeta('MTG', 'all', 'a&b')).rejects.toThrow('Failed to load');
  // An answer without the required list is invalid.
  await expect(fetchFormatStats('MTG', 'all')).rejects.toThrow('Failed to load');
  expect(requests).toHaveLength(3);
  // These games are turned down before a request is made, so the count stays at 3.
  for (const game of ['RIFTBOUND', 'WARHAMMER_40K', 'MARVEL_DICE_MASTERS'] as const) {
    await expect(fetchDeckMeta(game, 'all')).rejects.toThrow(DeckNotFoundError);
  }
  expect(requests).toHaveLength(3);
});
