/*
 * Lists, adds, changes and deletes a shop's product releases over HTTP. Each route finds the shop
 * through `shopOf`, which asks for the permission 'media.manage', and then works on the array
 * `shop.releases` itself. Added and changed releases are validated by `readRelease`, and releases
 * leave through `releaseRecord`, which adds the picture's address.
 */
import { randomUUID } from 'node:crypto';
import type { ReleaseRequest, ReleasesAnswer, ShopRelease } from '#shared/api/shop-content';
import { RELEASE_NAME_MAX, SHOP_RELEASES_MAX } from '#shared/displays/screen-limits';
import { epochMsOrNull, isIsoDate } from '#shared/lib/dates';
import type { UnknownRecord } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import { sessions } from '../../accounts/sessions';
import type { Ground } from '../../core/family';
import { Refusal } from '../../core/refusal';
import { bodyFields } from '../../core/request-body';
import type { Shop } from '../shop';
import { shopBook } from '../shop-book';
import { findRecord, readTitle, requireRoom } from './read-content';

function readRelease({ name, releaseDate, mediaId }: UnknownRecord): ReleaseRequest {
  if (!isIsoDate(releaseDate) || epochMsOrNull(releaseDate) === null)
    throw new Refusal(400, 'Pick a release date.');
  // An empty `mediaId` becomes null, so that "no picture" is stored in one form.
  return { name: readTitle(name, RELEASE_NAME_MAX), releaseDate, mediaId: textOf(mediaId) || null };
}

/**
 * Looks up the picture's address for the answer instead of storing it. If no media item has the
 * id, `imageUrl` is undefined and JSON leaves it out.
 */
function releaseRecord({ media }: Shop, release: ShopRelease): ShopRelease {
  return { ...release, imageUrl: media.find(({ id }) => id === release.mediaId)?.url };
}

/** Upcoming product releases, which a shop announces on its screens. */
export function shopReleases({ http, use }: Ground) {
  const { member } = use(sessions);
  const { shopFor } = use(shopBook);

  const shopOf = (id: string, playerId: string) => shopFor(id, playerId, 'media.manage');

  http.get('/api/shops/:id/releases', member, (c) => {
    const shop = shopOf(c.req.param('id'), c.var.account.player.id);
    return c.json<ReleasesAnswer>({ releases: shop.releases.map((release) => releaseRecord(shop, release)) });
  });

  http.post('/api/shops/:id/releases', member, async (c) => {
    // Awaited before the shop is looked up: nothing else can run between the limit check and
    // `push`, so parallel requests can't exceed the limit together.
    const given = await bodyFields(c);
    const shop = shopOf(c.req.param('id'), c.var.account.player.id);
    requireRoom(shop.releases, SHOP_RELEASES_MAX);
    const added = { id: randomUUID(), ...readRelease(given) };
    shop.releases.push(added);
    return c.json<ShopRelease>(releaseRecord(shop, added), 201);
  });

  http.patch('/api/shops/:id/releases/:release', member, async (c) => {
    const given = await bodyFields(c);
    const shop = shopOf(c.req.param('id'), c.var.account.player.id);
    const changed = findRecord(shop.releases, c.req.param('release'));
    // Stored values fill in what the request omits: `{ name }` alone keeps the date and picture.
    // `readRelease` returns just three fields, so a given `id` has no effect, and if it throws,
    // the record stays unchanged.
    Object.assign(changed, readRelease({ ...changed, ...given }));
    return c.json<ShopRelease>(releaseRecord(shop, changed));
  });

  http.delete('/api/shops/:id/releases/:release', member, (c) => {
    const shop = shopOf(c.req.param('id'), c.var.account.player.id);
    const gone = findRecord(shop.releases, c.req.param('release'));
    shop.releases = shop.releases.filter((one) => one !== gone);
    return c.body(null, 204);
  });
}
