/*
 * Serves the requests that list, add, reorder, restyle and delete a shop's full-screen ads. A
 * slide stores a picture's id and a look; the title, address and expiry are looked up in the
 * shop's media for each answer, so a slide depends on its picture staying in the library. The
 * handlers get the shop through shopFor with the action 'media.manage' and work on that record
 * directly. A delete goes through removeAds, because screens hold slide ids too.
 */
import { randomUUID } from 'node:crypto';
import { type AdSlide, type AdSlidesAnswer, SlideLook } from '#shared/api/shop-ads';
import { AD_BORDER_WIDTH_MAX, MAX_AD_SLIDES } from '#shared/displays/model/ad-rotation';
import { isWholeBetween } from '#shared/lib/numbers';
import { textOf } from '#shared/lib/texts';
import { isHexColor } from '#shared/tokens/hex-color';
import { sessions } from '../../accounts/sessions';
import { clock } from '../../core/clock';
import type { Ground } from '../../core/family';
import { Refusal } from '../../core/refusal';
import { bodyFields, readBody } from '../../core/request-body';
import { findRecord } from '../content/read-content';
import type { Shop, ShopAdSlide } from '../shop';
import { shopBook } from '../shop-book';
import { requireAdTerms } from './ad-terms';
import { hasExpired, removeAds } from './shown-ads';

const EVERYTHING = { create: true, edit: true, reorder: true, delete: true };

/** Full-screen ads that interrupt a shop's screens from time to time. */
export function adSlides({ http, use }: Ground) {
  const { now } = use(clock);
  const { member } = use(sessions);
  const { shopFor } = use(shopBook);

  // Leaves mediaId out of the answer and takes title and url from the picture, so a renamed
  // picture shows its new title on its slides at once. Expiry is judged at the moment of the
  // answer.
  function slideRecord({ media }: Shop, { mediaId, ...slide }: ShopAdSlide): AdSlide {
    const picture = findRecord(media, mediaId);
    return { ...slide, title: picture.title, url: picture.url, expired: hasExpired(picture, now()) };
  }

  http.get('/api/shops/:id/ad-slides', member, (c) => {
    const shop = shopFor(c.req.param('id'), c.var.account.player.id, 'media.manage');
    return c.json<AdSlidesAnswer>({
      slides: shop.adSlides.map((slide) => slideRecord(shop, slide)),
      viewerCan: EVERYTHING,
    });
  });

  http.post('/api/shops/:id/ad-slides', member, async (c) => {
    const { player } = c.var.account;
    const { mediaId } = await bodyFields(c);
    const shop = shopFor(c.req.param('id'), player.id, 'media.manage');
    requireAdTerms(shop, player.id);
    const picture = findRecord(shop.media, textOf(mediaId));
    // Nothing is awaited between this check and the push, so two requests at the same time can't
    // both take the last place.
    if (shop.adSlides.length >= MAX_AD_SLIDES) throw new Refusal(409, 'ad_slide_cap_reached');
    const slide: ShopAdSlide = {
      id: randomUUID(),
      mediaId: picture.id,
      borderColor: '#000000',
      borderWidth: 0,
      depth: 'none',
      fit: 'contain',
    };
    shop.adSlides.push(slide);
    return c.json<AdSlide>(slideRecord(shop, slide), 201);
  });

  http.put('/api/shops/:id/ad-slides/order', member, async (c) => {
    const { ids } = await bodyFields(c);
    const shop = shopFor(c.req.param('id'), c.var.account.player.id, 'media.manage');
    // Anything but an array counts as an empty list, which only fits a shop without slides.
    const given: unknown[] = Array.isArray(ids) ? ids : [];
    // indexOf gives -1 for a slide that is missing from the ids, so it sorts to the front and
    // fails the comparison below. With slides a and b and the ids [b, x], the order becomes a, b,
    // and a differs from b at index 0.
    const ordered = shop.adSlides.toSorted((a, b) => given.indexOf(a.id) - given.indexOf(b.id));
    // Somebody else may have added or removed a slide since this list was loaded.
    if (given.length !== ordered.length || ordered.some(({ id }, index) => id !== given[index])) {
      throw new Refusal(400, 'The list changed in the meantime.', 'bad_order');
    }
    shop.adSlides = ordered;
    return c.body(null, 204);
  });

  http.patch('/api/shops/:id/ad-slides/:slide', member, async (c) => {
    const look = await readBody(c, SlideLook);
    const shop = shopFor(c.req.param('id'), c.var.account.player.id, 'media.manage');
    const slide = findRecord(shop.adSlides, c.req.param('slide'));
    // Both checks come before Object.assign, so a refused look leaves the slide as it was.
    if (!isHexColor(look.borderColor)) throw new Refusal(400, 'Enter a colour like #FF00A6.');
    if (!isWholeBetween(look.borderWidth, 0, AD_BORDER_WIDTH_MAX)) {
      throw new Refusal(400, `A border is up to ${AD_BORDER_WIDTH_MAX} pixels wide.`);
    }
    return c.json<AdSlide>(slideRecord(shop, Object.assign(slide, look)));
  });

  http.delete('/api/shops/:id/ad-slides/:slide', member, (c) => {
    const shop = shopFor(c.req.param('id'), c.var.account.player.id, 'media.manage');
    const gone = findRecord(shop.adSlides, c.req.param('slide'));
    removeAds(shop, (slide) => slide === gone);
    return c.body(null, 204);
  });
}
