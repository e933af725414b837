/*
 * Tests the media, ad slide and playlist requests against a running service, mostly as JuniperVale
 * in one shop. Each test starts its own service, so it doesn't depend on what an earlier one
 * uploaded or on how far it moved the clock. The tests follow a picture from its upload into
 * slides, playlists, releases and screens, and check what remains after a delete or after time has
 * passed. Where requests can't easily create a state, they reach into the service through shopBook
 * or clock.
 */
import { beforeEach, expect, test } from 'vitest';
import { AdSlidesAnswer, MediaAnswer, PlaylistsAnswer } from '#shared/api/shop-ads';
import { DAY_MS } from '#shared/lib/dates';
import { read } from '#shared/lib/reading';
import { clock } from '../../core/clock';
import { encodePng } from '../../core/png';
import { signInAs, startTestService } from '../../testing/visitors';
import { newMember } from '../new-shop';
import { shopBook } from '../shop-book';

const SHOP = '/api/shops/crooked-lantern';

let service: Awaited<ReturnType<typeof startTestService>>;
let juniper: ReturnType<typeof signInAs>;

beforeEach(async () => {
  service = await startTestService();
  juniper = signInAs(service, 'JuniperVale');
});

/**
 * A real PNG of one pixel, kept as latin1 text because each character then stands for one byte and
 * upload can write the bytes back unchanged.
 */
const PNG = encodePng(1, 1, () => [90, 40, 120]).toString('latin1');

/** Uploads a file with these first bytes, always declared as a PNG. */
function upload(start: string, { bytes = 100, kind = 'ad', shop = 'crooked-lantern', by = juniper } = {}) {
  // The buffer starts filled with zeros, so bytes sets the exact size of the file and the space
  // after the first bytes is padding.
  const content = Buffer.alloc(bytes);
  content.write(start, 'latin1');
  // The trailer byte at the end of a GIF.
  content.write(';', bytes - 1);
  const form = new FormData();
  form.set('file', new File([content], 'Winter sale.png', { type: 'image/png' }));
  return by.call(`POST /api/shops/${shop}/media?kind=${kind}`, form);
}

test('the type of an uploaded picture is read from its content, and size and storage are limited', async () => {
  const before = (await juniper.call(`GET ${SHOP}/media`)).body;
  // After the signature, a GIF header holds the width and the height in two bytes each, low byte
  // first, so this one declares 1 by 1 pixel.
  const { status, body: item } = await upload('GIF89a\x01\0\x01\0', { bytes: 8 * 1024 ** 2 });
  // The file was declared as a PNG, so image/gif can only come from its content. The title is the
  // file's name without '.png'.
  expect([status, item]).toMatchObject([201, { kind: 'ad', title: 'Winter sale', mime: 'image/gif' }]);
  expect(item.url).toMatch(/^\/uploads\/shop-media\/crooked-lantern\/[0-9a-f]{32}\.gif$/);
  // One byte over 5 MiB is too much for a PNG, although the GIF of 8 MiB was accepted: the limit
  // depends on the type that was found.
  expect((await upload(PNG, { bytes: 5 * 1024 ** 2 + 1 })).status).toBe(413);
  expect((await upload('<svg>')).status).toBe(415);
  expect((await upload(PNG, { kind: 'poster' })).status).toBe(400);
  const listed = (await juniper.call(`GET ${SHOP}/media`)).body;
  expect(read(MediaAnswer, listed).output).toEqual(listed);
  // The newest picture comes first, and the three refused uploads have left no item behind.
  expect(listed.items).toEqual([item, ...before.items]);

  // The quota adds up the recorded sizes, so an item without a file is enough to fill it. With the
  // GIF that makes 95 + 8 = 103 MiB, and even 100 bytes more are refused.
  service
    .use(shopBook)
    .existing('crooked-lantern')
    .media.push({ ...item, id: 'large', bytes: 95 * 1024 ** 2 });
  expect(await upload(PNG)).toMatchObject({ status: 409, body: { error: 'media_quota' } });
});

test("a shop can't upload ads until the terms are accepted by somebody who may do that", async () => {
  const shop = 'paper-moon';
  // As a manager, Juniper may upload to this shop but not accept its terms, while Marlo may do
  // both. Promise.all keeps the order of the callers, so the first answer is Juniper's.
  service.use(shopBook).existing(shop).staff.push(newMember(juniper.player, 'MANAGER'));
  const marlo = signInAs(service, 'MarloTinderbox');
  const answers = await Promise.all([juniper, marlo].map((by) => upload(PNG, { shop, by })));
  expect(answers).toMatchObject([
    { status: 409, body: { error: 'store_terms_required', ownerMustAccept: true } },
    { status: 409, body: { error: 'store_terms_required', ownerMustAccept: false } },
  ]);
  expect((await upload(PNG, { shop, kind: 'background' })).status).toBe(201);

  // Accepts exactly the version and documents that the library's answer names, after which the
  // same upload succeeds.
  const { version, needed } = (await marlo.call(`GET /api/shops/${shop}/media`)).body.adTerms;
  expect(needed).toEqual(['advertiser']);
  await marlo.call(`POST /api/shops/${shop}/billing/terms`, { version, docs: needed });
  expect((await upload(PNG, { shop })).status).toBe(201);
});

test('deleting a picture removes its ads everywhere', async () => {
  const { body: picture } = await upload(PNG);
  const { body: slide } = await juniper.call(`POST ${SHOP}/ad-slides`, { mediaId: picture.id });
  const slides = async () => {
    const { body } = await juniper.call(`GET ${SHOP}/ad-slides`);
    expect(read(AdSlidesAnswer, body).output).toEqual(body);
    return body.slides.map(({ id }: { id: string }) => id);
  };
  // A new slide is added at the end, so this moves it to the front: a, b, new becomes new, a, b.
  const order = [slide.id, ...(await slides()).slice(0, -1)];
  expect((await juniper.call(`PUT ${SHOP}/ad-slides/order`, { ids: order })).status).toBe(204);
  // The first two lists have the wrong length. The other two have the right one, but an unknown or
  // repeated id stands in for a slide, which only the comparison position by position can find.
  for (const ids of [
    order.slice(1),
    [...order, slide.id],
    [...order.slice(1), 'x'],
    order.with(1, slide.id),
  ]) {
    expect(await juniper.call(`PUT ${SHOP}/ad-slides/order`, { ids })).toMatchObject({
      status: 400,
      body: { code: 'bad_order' },
    });
  }
  // The refused lists haven't changed the saved order.
  expect(await slides()).toEqual(order);

  const look = { borderColor: '#ff00A6', borderWidth: 12, depth: 'deep', fit: 'cover' };
  const changed = await juniper.call(`PATCH ${SHOP}/ad-slides/${slide.id}`, look);
  expect(changed.body).toMatchObject({ ...look, title: 'Winter sale', expired: false });
  const red = await juniper.call(`PATCH ${SHOP}/ad-slides/${slide.id}`, { ...look, borderColor: 'red' });
  expect(red.status).toBe(400);

  // 127 has the lowest seven bits set, one for each weekday, so the item runs every day.
  const items = [{ mediaId: picture.id, startsAt: null, endsAt: null, days: 127 }];
  await juniper.call(`PUT ${SHOP}/playlists/house-ads/items`, { items });
  const release = { name: 'Kettles', releaseDate: '2030-01-05', mediaId: picture.id };
  expect((await juniper.call(`POST ${SHOP}/releases`, release)).body.imageUrl).toBe(picture.url);
  const counter = async () => (await juniper.call(`GET ${SHOP}/screens`)).body.screens[0];
  const adRotation = { enabled: true, everyMinutes: 2, secondsEach: 7, slideIds: [slide.id] };
  expect((await juniper.call(`PATCH ${SHOP}/screens/${(await counter()).id}`, { adRotation })).status).toBe(
    200,
  );
  // The picture is now in use by a slide, a screen's rotation, a playlist and a release, and this
  // one request has to clear them all and remove the file.
  await juniper.call(`DELETE ${SHOP}/media/${picture.id}`);
  expect(await slides()).toEqual(order.slice(1));
  // The deleted slide was the only one selected. An empty selection means all ads, so the rotation
  // must be off, or the screen would start to show the others.
  expect((await counter()).adRotation).toEqual({ ...adRotation, enabled: false, slideIds: [] });
  const { body } = await juniper.call(`GET ${SHOP}/playlists`);
  expect(read(PlaylistsAnswer, body).output).toEqual(body);
  expect(body.playlists[0].items).toEqual([]);
  const { releases } = (await juniper.call(`GET ${SHOP}/releases`)).body;
  expect(releases.at(-1)).toMatchObject({ name: 'Kettles', mediaId: null });
  expect((await fetch(service.origin + picture.url)).status).toBe(404);
});

test("a screen shows only the ads for today that haven't expired", async () => {
  const now = service.use(clock).now();
  // Counts in days from the service's own clock, so at(0.5) is twelve hours ahead.
  const at = (days: number) => new Date(now.getTime() + days * DAY_MS).toISOString();
  const { body: playlist } = await juniper.call(`POST ${SHOP}/playlists`, { name: 'Week', seconds: 5 });
  const item = { mediaId: 'soup-night', startsAt: null, endsAt: null, days: 127 };
  const save = (...items: object[]) => juniper.call(`PUT ${SHOP}/playlists/${playlist.id}/items`, { items });
  expect((await save({ ...item, startsAt: at(2), endsAt: at(1) })).status).toBe(400);
  // The first item runs until tomorrow, the second starts tomorrow, and the third names a picture
  // that isn't in the library, so it is dropped without refusing the list.
  await save(
    { ...item, endsAt: at(1) },
    { ...item, mediaId: 'chess-lessons', startsAt: at(1) },
    { ...item, mediaId: 'gone' },
  );

  const adRotation = { enabled: true, everyMinutes: 2, secondsEach: 7, slideIds: ['soup-night-slide'] };
  const counter = `${SHOP}/screens/counter`;
  await juniper.call(`PATCH ${counter}`, { playlistId: playlist.id, adRotation });
  const shown = async () => {
    const { ads, rotation } = (await juniper.call(`GET ${SHOP}/display-preview?screenId=counter`)).body;
    return {
      seconds: ads.seconds,
      ads: ads.items.map(({ title }: { title: string }) => title),
      rotation: [rotation.everySec, rotation.eachSec, rotation.slides.length],
    };
  };
  // Two minutes give 120 seconds. The chess item is saved but hasn't started yet.
  expect(await shown()).toEqual({ seconds: 5, ads: ['Soup night'], rotation: [120, 7, 1] });
  await juniper.call(`PATCH ${SHOP}/media/soup-night`, { expiresAt: at(0.5) });
  // A day and a half later the soup item has ended and its picture has expired too, so the
  // rotation stays on but has no slides. The chess item started after one day and is now shown.
  service.use(clock).advance(1.5 * DAY_MS);
  expect(await shown()).toEqual({ seconds: 5, ads: ['Chess lessons'], rotation: [120, 7, 0] });

  // One item for each weekday; only today's may be shown.
  const days = Array.from({ length: 7 }, (_, day) => ({ ...item, mediaId: 'chess-lessons', days: 1 << day }));
  await save(...days);
  expect((await shown()).ads).toHaveLength(1);
  await juniper.call(`DELETE ${SHOP}/playlists/${playlist.id}`);
  // Deleting the playlist also takes it off the screen, so the preview has no ads at all instead
  // of an empty list.
  expect((await juniper.call(`GET ${SHOP}/display-preview?screenId=counter`)).body.ads).toBeUndefined();
});
