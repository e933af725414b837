/*
 * Checks the requests to the card catalog against a faked service: what is sent, what is cached,
 * and how answers and errors reach the caller. The last test covers the translation of the
 * catalog's names into game types.
 */
import { expect, test } from 'vitest';
import { fakeService, refusal } from '../../../core/testing/fake-service';
import { fetchTcgCards, fetchTcgQuickRef, fetchTcgSets } from './card-catalog';
import { gameTypeForTcgSlug } from './tcg-slugs';

test('searches that differ only in case and surrounding spaces send one request', async () => {
  const requests = fakeService({
    'GET /api/tcg/mtg/cards?page=1&pageSize=6&q=Bolt&set=LEA': { total: 1, cards: [{ id: 'c1' }] },
  });
  const answer = await fetchTcgCards('mtg', { q: ' Bolt', set: ' LEA ', page: 1 });
  expect(answer).toEqual({ total: 1, cards: [{ id: 'c1', name: '', set: '', image: '' }] });
  // `toBe` demands the very same object, so the answer must come from the cache. The request keeps
  // the spelling of the first search, "Bolt".
  expect(await fetchTcgCards('mtg', { q: 'bolt ', set: 'LEA', page: 1 })).toBe(answer);
  expect(requests).toHaveLength(1);
});

test('sets are sorted by date, newest first, and otherwise keep the order of the catalog', async () => {
  const sets = Object.entries({ A: '2023-05-01', B: undefined, C: '2024-01-10', D: '2023-05-01' });
  fakeService({ 'GET /api/tcg/lorcana/sets': sets.map(([code, releasedAt]) => ({ code, releasedAt })) });
  const found = await fetchTcgSets('lorcana');
  // C is the newest, A and D share a date and keep their order, and B has no date and comes last.
  expect(found.map(({ code }) => code).join('')).toBe('CADB');
});

test("an error has the status of the response, and isn't cached", async () => {
  const requests = fakeService({ 'GET /api/tcg/swu/quickref': refusal(404) });
  // The second try has to send its own request, which shows that the failure wasn't kept.
  for (let tries = 1; tries <= 2; tries++) {
    await expect(fetchTcgQuickRef('swu')).rejects.toMatchObject({
      name: 'TcgCatalogError',
      message: 'TCG catalog request failed with status 404',
      status: 404,
    });
    expect(requests).toHaveLength(tries);
  }
});

// Plain objects inherit a property named "constructor", which must not be taken for an entry.
// Names without a game give an empty text.
test.each([
  ['pokemon', 'POKEMON_TCG'],
  ['pokemon-tcg', 'POKEMON_TCG'],
  ['yugioh', 'YU_GI_OH'],
  ['constructor', ''],
])("the catalog's name %s belongs to the game %j", (slug, gameType) => {
  expect(gameTypeForTcgSlug(slug)).toBe(gameType);
});
