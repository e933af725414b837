/*
 * Tests the card API over HTTP calls to a running test service. The first test goes through the
 * games the service itself lists, checking the size, shape and repeatability of their cards. The
 * second sends one combined search and then compares two page sizes of the same sorted list.
 */
import { expect, test } from 'vitest';
import { TcgCard, type TcgCardPage } from '#shared/api/cards';
import { read } from '#shared/lib/reading';
import { caller, startTestService } from '../../testing/visitors';

/**
 * Starts a separate service at each call, so two calls can be compared as two starts. `find`
 * returns the body without its status; a test that cares about the status uses `call`.
 */
async function start() {
  const service = await startTestService();
  const call = caller(service);
  const find = async (query: string): Promise<TcgCardPage> => (await call(`GET /api/tcg/${query}`)).body;
  return { service, call, find };
}

test("every game has a few hundred cards that match the client's schema and are the same at every start", async () => {
  const { call, find } = await start();
  const { find: findElsewhere } = await start();
  const { body: games } = await call('GET /api/tcg/games');
  expect(games).toHaveLength(7);
  for (const { id, cardCount } of games) {
    expect(cardCount).toBeGreaterThan(200);
    const page = await find(`${id}/cards?pageSize=100`);
    // Equality with the parsed output also fails if reading a card through the schema changes it.
    expect(page.cards.map((card) => read(TcgCard, card).output)).toEqual(page.cards);
    const names = ({ cards }: TcgCardPage) => cards.map(({ name }) => name);
    expect(names(await findElsewhere(`${id}/cards?pageSize=100`))).toEqual(names(page));
  }
  expect((await call('GET /api/tcg/chess/cards')).status).toBe(404);
});

test('cards can be searched by words, sets and facets, sorted, and read page by page', async () => {
  const { find } = await start();
  // Repeated parameters are alternatives, different ones must all hold. The capitals in `BAKER`
  // show that case is ignored.
  const found = await find('lorcana/cards?q=BAKER&set=MAR&set=THE&colors=Ruby&colors=Steel&costMin=3');
  expect(found.cards).not.toEqual([]);
  for (const { subtypes, set, ink, cost } of found.cards) {
    expect(subtypes).toContain('Baker');
    expect(['MAR', 'THE']).toContain(set);
    expect(['Ruby', 'Steel']).toContain(ink);
    expect(cost).toBeGreaterThan(2);
  }

  const all = await find('lorcana/cards?sort=lore-desc&pageSize=100');
  // A card without lore would become NaN here, but the sort puts those behind all cards that have
  // a value.
  const lores = all.cards.map(({ lore }) => Number(lore));
  expect(lores).toEqual(lores.toSorted((a, b) => b - a));
  const second = await find('lorcana/cards?sort=lore-desc&pageSize=10&page=2');
  // Holds only if cards with equal lore keep the same order in both requests.
  expect(second.cards).toEqual(all.cards.slice(10, 20));
});
