/*
 * Tests the deck routes through signed-in requests to a service started for each test: how the
 * anchor card sets the starting value, and how the identity is cut to size.
 */
import { expect, test } from 'vitest';
import type { Deck } from '#shared/api/decks';
import { signInAs, startTestService } from '../testing/visitors';

test("a deck's starting value comes from its base card, until that is removed", async () => {
  const { call } = signInAs(await startTestService(), 'MarloTinderbox');
  const first = async (type: string) =>
    (await call(`GET /api/tcg/swu/cards?type=${type}&pageSize=1`)).body.cards[0];
  const [base, leader] = [await first('Base'), await first('Leader')];
  const deck = { gameType: 'STAR_WARS_UNLIMITED', name: 'Harbour Lights', identity: [], formatId: 'premier' };

  // The leader is a card of the same game but of the wrong type, so the refusal comes from the
  // type check.
  const refused = await call('POST /api/decks', { ...deck, anchorCardId: leader.id });
  expect(refused).toMatchObject({ status: 400, body: { fields: { anchorCardId: 'Choose a Base.' } } });
  const saved: Deck = (await call('POST /api/decks', { ...deck, anchorCardId: base.id })).body;
  expect(saved).toMatchObject({ anchorCardId: base.id, startValue: base.hp });
  const change = async (changes: object) => (await call(`PATCH /api/decks/${saved.id}`, changes)).body;
  // Leaving out anchorCardId keeps the card; only an explicit null, as below, removes it.
  expect(await change({ name: 'Harbour Dark' })).toMatchObject({
    anchorCardId: base.id,
    startValue: base.hp,
  });
  expect(await change({ anchorCardId: null })).toMatchObject({ anchorCardId: null, startValue: null });
});

test("a deck's identity is limited in length, as every opponent receives it", async () => {
  const { call } = signInAs(await startTestService(), 'MarloTinderbox');
  // The second W is a duplicate and the long text exceeds the length limit, so W and the numbers 0
  // to 10 fill the 12 places.
  const identity = ['W', 'W', 'x'.repeat(100_000), ...Array.from({ length: 5000 }, (_, index) => `${index}`)];
  const { body } = await call('POST /api/decks', { gameType: 'MTG', name: 'All of them', identity });
  expect(body.identity).toEqual(['W', ...Array.from({ length: 11 }, (_, index) => `${index}`)]);
});
