/*
 * Lets staff list, add, change and delete the announcements of a shop. Each route finds the shop
 * with the right `announcements.manage` and edits the list kept on it. New and changed
 * announcements pass through the same reader, so they obey the same limits and defaults.
 */
import { randomUUID } from 'node:crypto';
import type { AnnouncementRequest, AnnouncementsAnswer, ShopAnnouncement } from '#shared/api/shop-content';
import {
  ANNOUNCEMENT_BODY_MAX,
  ANNOUNCEMENT_TITLE_MAX,
  SHOP_ANNOUNCEMENTS_MAX,
} from '#shared/displays/screen-limits';
import type { UnknownRecord } from '#shared/lib/records';
import { sessions } from '../../accounts/sessions';
import { clock } from '../../core/clock';
import type { Ground } from '../../core/family';
import { Refusal } from '../../core/refusal';
import { bodyFields, readTime } from '../../core/request-body';
import { shopBook } from '../shop-book';
import { findRecord, readText, readTitle, requireRoom } from './read-content';

/**
 * Picks out the known fields only, so a client can't set `id` or `createdAt`. Left-out flags mean
 * not pinned, but visible on screens and page. The times are compared only if both are given;
 * equal ones are refused.
 */
function readAnnouncement(given: UnknownRecord): AnnouncementRequest {
  const [startsAt, endsAt] = [readTime(given.startsAt), readTime(given.endsAt)];
  if (startsAt && endsAt && startsAt >= endsAt) throw new Refusal(400, 'The end must be after the start.');
  return {
    title: readTitle(given.title, ANNOUNCEMENT_TITLE_MAX),
    body: readText(given.body, ANNOUNCEMENT_BODY_MAX),
    pinned: given.pinned === true,
    startsAt,
    endsAt,
    onScreens: given.onScreens !== false,
    onPage: given.onPage !== false,
  };
}

/** A shop's announcements, for its page and its screens. */
export function shopAnnouncements({ http, use }: Ground) {
  const { now } = use(clock);
  const { member } = use(sessions);
  const { shopFor } = use(shopBook);

  const shopOf = (id: string, playerId: string) => shopFor(id, playerId, 'announcements.manage');

  http.get('/api/shops/:id/announcements', member, (c) => {
    const { announcements } = shopOf(c.req.param('id'), c.var.account.player.id);
    return c.json<AnnouncementsAnswer>({ announcements });
  });

  http.post('/api/shops/:id/announcements', member, async (c) => {
    const given = await bodyFields(c);
    // The body is read before the shop is looked up. From here to the answer nothing waits, so no
    // other request can fill the list between the check for room and the insertion.
    const { announcements } = shopOf(c.req.param('id'), c.var.account.player.id);
    requireRoom(announcements, SHOP_ANNOUNCEMENTS_MAX);
    const added = { id: randomUUID(), ...readAnnouncement(given), createdAt: now().toISOString() };
    // Newest first, as some layouts only show the first ones.
    announcements.unshift(added);
    return c.json<ShopAnnouncement>(added, 201);
  });

  http.patch('/api/shops/:id/announcements/:announcement', member, async (c) => {
    const given = await bodyFields(c);
    const { announcements } = shopOf(c.req.param('id'), c.var.account.player.id);
    const changed = findRecord(announcements, c.req.param('announcement'));
    // The changes are laid over the stored values and the whole is read again, so `{ onScreens:
    // false }` keeps the title, and a new end is checked against the stored start. If that throws,
    // the announcement stays as it was.
    return c.json<ShopAnnouncement>(Object.assign(changed, readAnnouncement({ ...changed, ...given })));
  });

  http.delete('/api/shops/:id/announcements/:announcement', member, (c) => {
    const shop = shopOf(c.req.param('id'), c.var.account.player.id);
    const gone = findRecord(shop.announcements, c.req.param('announcement'));
    // This puts a new list on the shop, so the route needs the shop itself and not just its
    // `announcements`.
    shop.announcements = shop.announcements.filter((one) => one !== gone);
    return c.body(null, 204);
  });
}
