/*
 * Runs the shop directory through its HTTP calls against the seeded shops. The tests cover
 * searching and sorting, submitting a shop, and the refusal of a place that was added before. Each
 * one starts its own service, and the expected ids follow from the seed tables.
 */
import { expect, test } from 'vitest';
import { ShopSearchAnswer } from '#shared/api/shops';
import { read } from '#shared/lib/reading';
import { caller, signInAs, startTestService } from '../testing/visitors';

test('the directory finds approved shops by their details, the nearest first', async () => {
  const service = await startTestService();
  const visit = caller(service);
  const search = async (query: string): Promise<string[]> => {
    const { body } = await visit(`GET /api/shops?${query}`);
    // Fails if reading the answer by its schema drops or changes a field.
    expect(read(ShopSearchAnswer, body).output).toEqual(body);
    return body.shops.map(({ id }: { id: string }) => id);
  };
  // This is the position of all Milwaukee seeds. Three shops tie there, and No Dice comes first by
  // name.
  const near = await search('lat=43.04&lng=-87.9');
  expect(near[0]).toBe('no-dice');
  // The Portland shops have no position, so they come last, sorted by name.
  expect(near.slice(-2)).toEqual(['salt-and-sleeve', 'third-draw']);
  expect(near).not.toContain('newts-nook');
  // Without an origin the names alone decide the order.
  expect(await search('categories=bar_pub,cafe_food&hasEvents=1')).toEqual([
    'badger-and-bishop',
    'crooked-lantern',
  ]);
  // The Portland card shops also have this game, but the city doesn't match.
  expect(await search('game=magic&q=chicago')).toEqual(['crooked-lantern']);
  expect((await visit('GET /api/shops/map-pins?q=portland')).body).toEqual({ pins: [], unmapped: 2 });
  // Change the shop's postal code to one in Denver.
  await signInAs(service, 'JuniperVale').call('PATCH /api/shops/crooked-lantern', { zipCode: '80202' });
  // Two seeds are already in Denver, so the moved shop must be among the first three.
  expect((await search('lat=39.76&lng=-104.96')).slice(0, 3)).toContain('crooked-lantern');
});

const FORM = {
  name: 'Last Call Games',
  address: '1 Closing Time',
  city: 'Chicago',
  state: 'IL',
  zipCode: '60614',
  email: 'lou@example.com',
  categories: ['bar_pub'],
  games: ['Dice Throne'],
};

test('players can submit a shop and set it up while it waits for approval', async () => {
  const { call } = signInAs(await startTestService(), 'LastCallLou');
  const refused = await call('POST /api/shops', { ...FORM, games: [] });
  expect([refused.status, refused.body.error]).toEqual([400, 'Pick at least one game']);
  const { id } = (await call('POST /api/shops', FORM)).body;
  expect((await call(`GET /api/shops/${id}`)).body).toMatchObject({
    name: 'Last Call Games',
    shopStatus: 'PENDING',
    viewerIsPrimaryOwner: true,
  });
  expect((await call('GET /api/me/shops')).body.pending).toMatchObject([{ id }]);
  expect((await call(`GET /api/shops/${id}/hub-summary`)).body.setup).toMatchObject({ hours: false });
});

test("a place that was already added isn't suggested or accepted again", async () => {
  const { call } = signInAs(await startTestService(), 'WardenHollis');
  const suggested = async (): Promise<string[]> =>
    (await call('POST /api/admin/places/suggest', { area: 'Chicago' })).body.suggestions.map(
      ({ placeId }: { placeId: string }) => placeId,
    );
  const [placeId, ...others] = await suggested();
  const add = async () => (await call('POST /api/shops', { ...FORM, placeId })).status;
  // The elements are awaited one after the other, so the first call has finished before the second
  // begins.
  expect([await add(), await add()]).toEqual([201, 409]);
  expect(await suggested()).toEqual(others);
});
