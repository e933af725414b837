/*
 * Manages a shop's playlists: lists, creates, renames, fills and deletes them. Requests with a
 * body have it read and checked before the shop is fetched, and the record changes only after the
 * last check. Items refer to pictures by id and screens refer to playlists by id, so saving the
 * items drops those without a picture, and a delete clears the screens that used the list.
 */
import { randomUUID } from 'node:crypto';
import { AdPlaylist, type PlaylistItem, type PlaylistsAnswer } from '#shared/api/shop-ads';
import {
  AD_PLAYLIST_ITEMS_MAX,
  AD_PLAYLISTS_MAX,
  PLAYLIST_SECONDS_MAX,
  PLAYLIST_SECONDS_MIN,
  SCREEN_NAME_MAX,
} from '#shared/displays/screen-limits';
import { isWholeBetween } from '#shared/lib/numbers';
import { record } from '#shared/lib/reading';
import type { UnknownRecord } from '#shared/lib/records';
import { sessions } from '../../accounts/sessions';
import type { Ground } from '../../core/family';
import { Refusal } from '../../core/refusal';
import { bodyFields, readBody, readTime } from '../../core/request-body';
import { findRecord, readTitle, requireRoom } from '../content/read-content';
import { shopBook } from '../shop-book';

/**
 * Takes the rule for items from AdPlaylist, so a saved list is held to the same shape as the one
 * that is answered.
 */
const Items = record({ items: AdPlaylist.fields.items });

/**
 * Creating and changing share this, so a change must send valid seconds too, even if only the name
 * is new.
 */
function readDetails({ name, seconds }: UnknownRecord): Pick<AdPlaylist, 'name' | 'seconds'> {
  if (!isWholeBetween(seconds, PLAYLIST_SECONDS_MIN, PLAYLIST_SECONDS_MAX)) {
    throw new Refusal(
      400,
      `Seconds per slide must be a whole number from ${PLAYLIST_SECONDS_MIN} to ${PLAYLIST_SECONDS_MAX}.`,
    );
  }
  return { name: readTitle(name, SCREEN_NAME_MAX), seconds };
}

function readItem({ startsAt, endsAt, ...item }: PlaylistItem): PlaylistItem {
  const times = { startsAt: readTime(startsAt), endsAt: readTime(endsAt) };
  // A missing time leaves that side open, so the order matters only when both are set. Equal times
  // are accepted.
  if (times.startsAt && times.endsAt && times.endsAt < times.startsAt) {
    throw new Refusal(400, 'An item ends before it starts. Check its dates.');
  }
  return { ...item, ...times };
}

/** Lists of ads for the part of a screen's layout that is reserved for them. */
export function playlists({ http, use }: Ground) {
  const { member } = use(sessions);
  const { shopFor } = use(shopBook);

  http.get('/api/shops/:id/playlists', member, (c) => {
    const { playlists } = shopFor(c.req.param('id'), c.var.account.player.id, 'media.manage');
    return c.json<PlaylistsAnswer>({ playlists });
  });

  http.post('/api/shops/:id/playlists', member, async (c) => {
    const details = readDetails(await bodyFields(c));
    const shop = shopFor(c.req.param('id'), c.var.account.player.id, 'media.manage');
    // The body has already been awaited, so nothing can add a playlist between this check and the
    // push.
    requireRoom(shop.playlists, AD_PLAYLISTS_MAX);
    const playlist = { id: randomUUID(), ...details, items: [] };
    shop.playlists.push(playlist);
    return c.json<AdPlaylist>(playlist, 201);
  });

  http.patch('/api/shops/:id/playlists/:playlist', member, async (c) => {
    const details = readDetails(await bodyFields(c));
    const shop = shopFor(c.req.param('id'), c.var.account.player.id, 'media.manage');
    // Overwrites only the name and the seconds; the id and the items stay.
    return c.json<AdPlaylist>(Object.assign(findRecord(shop.playlists, c.req.param('playlist')), details));
  });

  http.put('/api/shops/:id/playlists/:playlist/items', member, async (c) => {
    // One item with wrong dates refuses the whole list, and the saved items stay as they were.
    const items = (await readBody(c, Items)).items.map(readItem);
    const { media, playlists } = shopFor(c.req.param('id'), c.var.account.player.id, 'media.manage');
    const playlist = findRecord(playlists, c.req.param('playlist'));
    // Counts the items as they were sent, including those whose picture is gone and which the
    // filter below would drop.
    if (items.length > AD_PLAYLIST_ITEMS_MAX) throw new Refusal(409, 'limit_reached');
    // Somebody else may have deleted a picture since this list was loaded.
    playlist.items = items.filter(({ mediaId }) => media.some(({ id }) => id === mediaId));
    return c.json<AdPlaylist>(playlist);
  });

  http.delete('/api/shops/:id/playlists/:playlist', member, (c) => {
    const shop = shopFor(c.req.param('id'), c.var.account.player.id, 'media.manage');
    const gone = findRecord(shop.playlists, c.req.param('playlist'));
    shop.playlists = shop.playlists.filter((playlist) => playlist !== gone);
    // Without this, screens would keep the id of a playlist that can't be found any more; null
    // means that none is chosen.
    for (const screen of shop.screens) if (screen.playlistId === gone.id) screen.playlistId = null;
    return c.body(null, 204);
  });
}
