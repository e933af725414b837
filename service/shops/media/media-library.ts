/*
 * Keeps a shop's library of pictures: lists, uploads, renames, dates and deletes them. An upload
 * passes the checks of its kind and of the ad terms, is stored, and must then fit the shop's quota
 * before it goes to the front of shop.media. Slides, playlists and releases refer to that list by
 * id, so a delete first clears these references through forget and then removes the stored file.
 */
import { randomUUID } from 'node:crypto';
import type { MediaAnswer, MediaItem } from '#shared/api/shop-ads';
import { SCREEN_MEDIA_KINDS } from '#shared/displays/screen-choices';
import {
  MEDIA_TITLE_MAX,
  SCREEN_MEDIA_GIF_MAX_BYTES,
  SCREEN_MEDIA_SHOP_TOTAL_BYTES,
  SHOP_MEDIA_MAX_ITEMS,
} from '#shared/displays/screen-limits';
import { isOneOf } from '#shared/lib/records';
import { sessions } from '../../accounts/sessions';
import type { Ground } from '../../core/family';
import { Refusal } from '../../core/refusal';
import { bodyFields, readTime } from '../../core/request-body';
import { uploads } from '../../core/uploads';
import { findRecord, readText } from '../content/read-content';
import type { Shop } from '../shop';
import { shopBook } from '../shop-book';
import { adTermsOf, requireAdTerms } from './ad-terms';
import { removeAds } from './shown-ads';

/**
 * The new picture isn't in media yet, so the number of items must still be below its maximum,
 * while the bytes including the new file may reach theirs exactly.
 */
function hasRoom({ media }: Shop, bytes: number): boolean {
  const used = media.reduce((sum, item) => sum + item.bytes, 0);
  return media.length < SHOP_MEDIA_MAX_ITEMS && used + bytes <= SCREEN_MEDIA_SHOP_TOTAL_BYTES;
}

/** The default title: the file's name without its extension. */
function titleOf(file: unknown): string {
  // A form field can also be plain text or absent, which gives an empty title. Only the last
  // extension goes: 'Winter sale.png' becomes 'Winter sale', and 'a.tar.gz' becomes 'a.tar'.
  const name = file instanceof File ? file.name : '';
  return name
    .replace(/\.\w+$/, '')
    .trim()
    .slice(0, MEDIA_TITLE_MAX);
}

/** Removes the picture from the library and from everything that shows it. */
function forget(shop: Shop, gone: MediaItem): void {
  shop.media = shop.media.filter((item) => item !== gone);
  removeAds(shop, ({ mediaId }) => mediaId === gone.id);
  for (const playlist of shop.playlists) {
    playlist.items = playlist.items.filter(({ mediaId }) => mediaId !== gone.id);
  }
  // A release outlives its picture and only loses the reference, unlike a slide or a playlist
  // item, which goes with it.
  for (const release of shop.releases) if (release.mediaId === gone.id) release.mediaId = null;
}

/** A shop's library of pictures for its screens. */
export function mediaLibrary({ http, use }: Ground) {
  const { member } = use(sessions);
  const { shopFor } = use(shopBook);
  const { storeMedia, remove } = use(uploads);

  http.get('/api/shops/:id/media', member, (c) => {
    const { player } = c.var.account;
    const shop = shopFor(c.req.param('id'), player.id, 'media.manage');
    const kind = c.req.query('kind');
    // A missing or empty kind lists the whole library.
    return c.json<MediaAnswer>({
      items: shop.media.filter((item) => !kind || item.kind === kind),
      adTerms: adTermsOf(shop, player.id),
    });
  });

  http.post('/api/shops/:id/media', member, async (c) => {
    const { player } = c.var.account;
    const shop = shopFor(c.req.param('id'), player.id, 'media.manage');
    const kind = c.req.query('kind');
    if (!isOneOf(SCREEN_MEDIA_KINDS, kind)) throw new Refusal(400, 'Say what the picture is for.');
    // Only ads need the terms. The check comes before the body is parsed and stored, so a refusal
    // leaves no file behind.
    if (kind === 'ad') requireAdTerms(shop, player.id);
    const { file } = await c.req.parseBody();
    const { path, type, bytes } = await storeMedia(`shop-media/${shop.id}`, file, SCREEN_MEDIA_GIF_MAX_BYTES);
    // The type and size come from storeMedia, so the quota can only be checked afterwards, and a
    // file that doesn't fit has to be removed again. Nothing is awaited from here to the unshift,
    // so parallel uploads can't both use the same free space.
    if (!hasRoom(shop, bytes)) {
      remove(path);
      throw new Refusal(409, 'media_quota');
    }
    const item = {
      id: randomUUID(),
      kind,
      title: titleOf(file),
      url: path,
      mime: type,
      bytes,
      expiresAt: null,
    };
    shop.media.unshift(item);
    return c.json<MediaItem>(item, 201);
  });

  http.patch('/api/shops/:id/media/:item', member, async (c) => {
    const { title, expiresAt } = await bodyFields(c);
    const { media } = shopFor(c.req.param('id'), c.var.account.player.id, 'media.manage');
    const item = findRecord(media, c.req.param('item'));
    // A field that is left out of the body keeps its value.
    if (title !== undefined) item.title = readText(title, MEDIA_TITLE_MAX);
    if (expiresAt !== undefined) item.expiresAt = readTime(expiresAt);
    return c.json<MediaItem>(item);
  });

  http.delete('/api/shops/:id/media/:item', member, (c) => {
    const shop = shopFor(c.req.param('id'), c.var.account.player.id, 'media.manage');
    const gone = findRecord(shop.media, c.req.param('item'));
    forget(shop, gone);
    remove(gone.url);
    return c.body(null, 204);
  });
}
