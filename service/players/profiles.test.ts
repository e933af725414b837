/*
 * Checks over HTTP how profiles are changed, protected and shown, from names and cosmetics to
 * collections and pictures. Each test starts its own service and signs in sample players by name.
 * Expected values that no request sets, such as the rating of 1486, belong to those sample
 * players.
 */
import { expect, test } from 'vitest';
import { encodePng } from '../core/png';
import { signInAs, startTestService } from '../testing/visitors';

/**
 * A real picture of one pixel, so that it passes the check of the content and can be compared byte
 * by byte after the upload.
 */
const PNG = new Uint8Array(encodePng(1, 1, () => [90, 40, 120]));

test('players can change their profile, and invalid parts of it are dropped', async () => {
  const { call, player } = signInAs(await startTestService(), 'JuniperVale');
  // The body mixes good values, values that need cleaning and fields that nobody may set here.
  // 'toString' exists on every plain object through its prototype, so it would pass a careless key
  // lookup.
  const changes = {
    displayName: ' Juniper ',
    bio: '',
    tagline: 'two\u200Bwords',
    links: { website: 'https://x.example', discord: 'juni' },
    tags: ['events', 'strategy', 'world domination'],
    cosmetics: { activePortraitBorder: 'pulse-red', activeHealColor: 'toString' },
    eloRating: 9000,
    role: 'admin',
    postalCode: '',
    themePreference: 'dark',
  };
  // The heal color and the location show what must survive: the first was sent with an unknown
  // value, the second wasn't sent. The tags also come back in another order than they were sent.
  expect((await call(`PATCH /api/players/${player.id}`, changes)).body).toMatchObject({
    displayName: 'Juniper',
    bio: null,
    tagline: 'two words',
    links: { discord: 'juni' },
    tags: ['strategy', 'events'],
    cosmetics: { activePortraitBorder: 'pulse-red', activeHealColor: 'blue' },
    eloRating: 1486,
    location: 'Lanternford',
  });
  // These fields belong to the account and aren't checked through the public profile, so they are
  // read from the player's own session.
  expect((await call('GET /api/auth/me')).body).toMatchObject({
    role: 'user',
    postalCode: null,
    themePreference: 'dark',
  });
});

// Each row has one refused field. The long bio is one character over the limit, and the blank name
// becomes empty only after trimming.
test.each([
  [{ displayName: '  ' }, 'Display name is required.'],
  [{ displayName: 'deleted_00000000' }, 'That name is taken.'],
  [{ bio: 'x'.repeat(301) }, 'Use at most 300 characters.'],
  [{ postalCode: '12' }, 'Enter a 5-digit US ZIP code (or ZIP+4)'],
])('a change to %j is refused together with all other changes in the request', async (change, error) => {
  const { call, player } = signInAs(await startTestService(), 'JuniperVale');
  // The tagline is valid by itself, so it would be saved if fields were written one after another
  // while they are read.
  const answer = await call(`PATCH /api/players/${player.id}`, { tagline: 'New', ...change });
  expect(answer).toEqual({ status: 400, body: { error } });
  // The sample player's old tagline must still be there.
  expect((await call(`GET /api/players/${player.id}`)).body.tagline).toBe('Never trust a quiet table.');
});

test("a player can't take a name that looks like another's, the service's or an empty one", async () => {
  const { call, player } = signInAs(await startTestService(), 'JuniperVale');
  const rename = async (displayName: string) =>
    (await call(`PATCH /api/players/${player.id}`, { displayName })).status;
  const alike = ['Warden\u200bHollis ', 'WardenHoIIis', 'W\u0430rdenHollis'];
  // The name is part of the compared value, so a failure shows which one got through.
  for (const taken of ['WardenHollis', 'wardenhollis', ...alike, 'OttoBramble', 'System'])
    expect([taken, await rename(taken)]).toEqual([taken, 409]);
  // The first name consists of invisible characters and counts as empty. The renames run in order,
  // so the last one shows that players can go back to a name they gave up.
  expect([await rename('\u200b\u3164'), await rename('June'), await rename('JuniperVale')]).toEqual([
    400, 200, 200,
  ]);
});

test('only the owner can change a profile, and others see its collection only when the owner shares it', async () => {
  const service = await startTestService();
  const juniper = signInAs(service, 'JuniperVale');
  const marlo = signInAs(service, 'MarloTinderbox');
  const profile = `/api/players/${juniper.player.id}` as const;

  // An empty body is enough, because the handlers compare the owner before they read the body.
  // Otherwise some of these calls would answer 400.
  for (const request of [
    `PATCH ${profile}`,
    `PUT ${profile}/collection`,
    `POST ${profile}/avatar`,
    `PATCH ${profile}/packs/mtg/knowledge`,
  ] as const) {
    expect((await marlo.call(request, {})).status).toBe(403);
  }
  // Marlo sees the collection at first, which proves that the later empty list comes from the
  // changed setting.
  expect((await marlo.call(`GET ${profile}`)).body.collection).toContain('monk');
  await juniper.call(`PATCH ${profile}`, { shareDecksCollection: false });
  expect((await marlo.call(`GET ${profile}`)).body).toMatchObject({ collection: [], collectionDates: {} });
  // The setting hides nothing from the owner.
  expect((await juniper.call(`GET ${profile}`)).body.collection).toContain('monk');
});

test('changing a collection keeps the dates of the heroes that stay in it', async () => {
  const { call, player } = signInAs(await startTestService(), 'JuniperVale');
  // The date is taken before the request, since the handler replaces the whole `collectionDates`
  // object.
  const since = player.collectionDates.monk;
  // One hero is new, one is kept and sent twice, and one name is not in the roster.
  const { body } = await call(`PUT /api/players/${player.id}/collection`, {
    characterIds: ['thor', 'monk', 'monk', 'gandalf'],
  });
  // The order is that of the roster, not that of the request.
  expect(body.collection).toEqual(['monk', 'thor']);
  expect(body.collectionDates).toEqual({ monk: since, thor: expect.any(String) });
});

test('an uploaded picture is served with the type that its content has', async () => {
  const service = await startTestService();
  const { call, player } = signInAs(service, 'JuniperVale');
  // The file name and the declared type say PNG in both uploads, so just the content can make the
  // difference.
  const handIn = (content: BlobPart) => {
    const form = new FormData();
    form.set('file', new File([content], 'me.png', { type: 'image/png' }));
    return call(`POST /api/players/${player.id}/avatar`, form);
  };
  expect((await handIn('<script>alert(1)</script>')).status).toBe(415);

  const { avatarUrl } = (await handIn(PNG)).body;
  // A plain `fetch` gives access to the header and the raw bytes of the picture.
  const picture = await fetch(service.origin + avatarUrl);
  expect(picture.headers.get('Content-Type')).toBe('image/png');
  expect(new Uint8Array(await picture.arrayBuffer())).toEqual(PNG);
  expect((await call('GET /api/auth/me')).body.avatarUrl).toBe(avatarUrl);
});
