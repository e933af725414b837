/*
 * Shows and edits a shop's details and stores its pictures. Each route finds the shop in the shop
 * book, checks what the player may do and answers with a record built for that viewer. Edits are
 * checked as a complete form before the shop changes, and the postal code and time zone need
 * further steps of their own.
 */
import { ShopChanges, type ShopImageAnswer, type ShopRecord } from '#shared/api/shops';
import { ownValue } from '#shared/lib/records';
import { sessions } from '../accounts/sessions';
import type { Ground } from '../core/family';
import { pointOfPostalCode } from '../core/places';
import { Refusal } from '../core/refusal';
import { readBody } from '../core/request-body';
import { uploads } from '../core/uploads';
import { movedClocks } from './events/moved-clocks';
import { isPublicShop, memberOf, type Shop } from './shop';
import { shopBook } from './shop-book';
import { requireSoundForm } from './shop-form';
import { shopRecords } from './shop-records';

const GALLERY_MAX = 5;

/**
 * Null when the postal code has no known point.
 */
function locationOf({ zipCode }: Shop): Shop['location'] {
  const point = pointOfPostalCode(zipCode);
  return point && { latitude: point.lat, longitude: point.lng };
}

/** A shop's details and pictures. */
export function shopProfile({ http, use }: Ground) {
  const { member, senderOf } = use(sessions);
  const { existing, requireRight, shopFor } = use(shopBook);
  const { storeImage } = use(uploads);
  const recordFor = use(shopRecords);
  const setTimeZone = use(movedClocks);

  http.get('/api/shops/:id', (c) => {
    const viewer = senderOf(c)?.player ?? null;
    const shop = existing(c.req.param('id'));
    // Shops that aren't approved are only visible to their staff.
    if (!isPublicShop(shop) && !(viewer && memberOf(shop, viewer.id))) {
      throw new Refusal(404, 'There is no such shop.');
    }
    return c.json<ShopRecord>(recordFor(shop, viewer));
  });

  http.patch('/api/shops/:id', member, async (c) => {
    const { player } = c.var.account;
    const shop = shopFor(c.req.param('id'), player.id, 'shop.edit');
    const changes = await readBody(c, ShopChanges);
    // `shop.edit` isn't enough for the email: a manager who holds that right is still refused
    // here. Sending the field counts, even with the value unchanged.
    if (changes.email !== undefined && memberOf(shop, player.id)?.role !== 'OWNER') {
      throw new Refusal(403, 'Only an owner can change the contact email.');
    }
    // Validates the shop as it would be after the change, since the request may hold just a few
    // fields. It must run before the assignment, so that a refused form leaves the shop untouched.
    requireSoundForm({ ...shop, ...changes });
    // The time zone is kept out of the plain assignment because `setTimeZone` has to apply it.
    const { timezone, ...rest } = changes;
    // Compare before `Object.assign`, which overwrites the old postal code; afterwards the two
    // would always be equal.
    const hasMoved = rest.zipCode !== undefined && rest.zipCode !== shop.zipCode;
    Object.assign(shop, rest);
    // Reads the new postal code from the shop, so it has to follow the assignment.
    if (hasMoved) shop.location = locationOf(shop);
    if (timezone !== undefined) setTimeZone(shop, timezone ?? '');
    return c.json<ShopRecord>(recordFor(shop, player));
  });

  /**
   * Picture kind → how it is stored in the shop. Pictures of other kinds are for events, which refer to them when they
   * are saved.
   */
  const keep: Readonly<Record<string, (shop: Shop, url: string) => void>> = {
    logo(shop, url) {
      shop.logoUrl = url;
    },
    banner(shop, url) {
      shop.bannerUrl = url;
    },
    gallery({ gallery }, url) {
      // With five photos stored, 5 >= 5 refuses the sixth.
      if (gallery.length >= GALLERY_MAX) {
        throw new Refusal(409, `The gallery holds up to ${GALLERY_MAX} photos.`);
      }
      gallery.push(url);
    },
  };

  http.post('/api/shops/:id/upload', member, async (c) => {
    const { player } = c.var.account;
    const shop = existing(c.req.param('id'));
    // Undefined for a missing or unlisted kind. The picture then needs the right `event.media`,
    // and its URL is only returned, not kept in the shop.
    const place = ownValue(keep, c.req.query('kind'));
    requireRight(shop, player.id, place ? 'shop.media' : 'event.media');
    const { file } = await c.req.parseBody();
    const url = await storeImage('shops', file);
    place?.(shop, url);
    return c.json<ShopImageAnswer>({ url, shop: recordFor(shop, player) }, 201);
  });

  http.delete('/api/shops/:id/gallery', member, (c) => {
    const { player } = c.var.account;
    const shop = shopFor(c.req.param('id'), player.id, 'shop.media');
    // A URL that isn't in the gallery changes nothing, and the call still succeeds.
    shop.gallery = shop.gallery.filter((url) => url !== c.req.query('url'));
    return c.json<ShopImageAnswer>({ shop: recordFor(shop, player) });
  });
}
