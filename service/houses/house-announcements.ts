/*
 * Lets members read a House's announcements, and players with the `announcements.manage`
 * permission add, change and delete them. Each handler gets the House from the house book, which
 * refuses everybody else, and works on that same object, so no separate step is needed to save a
 * change. New text passes `spoken` and then the length check before it is stored.
 */
import { randomUUID } from 'node:crypto';
import type { HouseAnnouncementsAnswer } from '#shared/api/houses';
import { HOUSE_ANNOUNCEMENT_MAX } from '#shared/houses/house-choices';
import { sortedBy } from '#shared/lib/sorting';
import { bans } from '../accounts/bans';
import { sessions } from '../accounts/sessions';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { bodyFields } from '../core/request-body';
import type { House, HouseAnnouncement } from './house';
import { houseBook } from './house-book';

/**
 * Returns the text as it came, without trimming it, or refuses with 400.
 */
function checked(text: string): string {
  if (text !== '' && text.length <= HOUSE_ANNOUNCEMENT_MAX) return text;
  throw new Refusal(400, `An announcement takes 1 to ${HOUSE_ANNOUNCEMENT_MAX} characters.`);
}

function announcementIn({ announcements }: House, id: string): HouseAnnouncement {
  const found = announcements.find((announcement) => announcement.id === id);
  if (!found) throw new Refusal(404, 'This announcement is gone.');
  return found;
}

/** Announcements of a House's staff to its members. */
export function houseAnnouncements({ http, use }: Ground) {
  const { now } = use(clock);
  const { member } = use(sessions);
  const { houseFor, memberHouse } = use(houseBook);
  const { spoken } = use(bans);

  http.get('/api/groups/:id/announcements', member, (c) => {
    const { announcements } = memberHouse(c.req.param('id'), c.var.account.player);
    // Pinned ones come first, and within both groups the newest. `Number` turns the flags into 1
    // and 0, so an unpinned `a` against a pinned `b` gives 1 and puts `b` ahead.
    const inOrder = sortedBy(
      announcements,
      (a, b) => Number(b.pinned) - Number(a.pinned),
      (a, b) => b.createdAt.getTime() - a.createdAt.getTime(),
    );
    return c.json<HouseAnnouncementsAnswer>({
      announcements: inOrder.map(({ id, author, text, pinned, createdAt, editedAt }) => ({
        id,
        text,
        pinned,
        authorDisplayName: author.displayName,
        createdAt: createdAt.toISOString(),
        editedAt: editedAt?.toISOString() ?? null,
      })),
    });
  });

  http.post('/api/groups/:id/announcements', member, async (c) => {
    const { player } = c.var.account;
    const { text, pinned } = await bodyFields(c);
    // Looked up after the wait for the body, so no other request can run between the permission
    // check and the change.
    const { announcements } = houseFor(c.req.param('id'), player, 'announcements.manage');
    // The text is checked while the argument is built, so a refusal leaves the list as it was.
    announcements.push({
      id: randomUUID(),
      author: player,
      text: checked(spoken(player, text)),
      pinned: pinned === true,
      createdAt: now(),
      editedAt: null,
    });
    return c.body(null, 201);
  });

  http.patch('/api/groups/:id/announcements/:announcementId', member, async (c) => {
    const { text, pinned } = await bodyFields(c);
    const { id, announcementId } = c.req.param();
    const { player } = c.var.account;
    const announcement = announcementIn(houseFor(id, player, 'announcements.manage'), announcementId);
    // Without a text in the body the old one stays and isn't checked again.
    const wanted = text === undefined ? announcement.text : checked(spoken(player, text));
    // Pinning, or sending the same text again, doesn't mark the announcement as edited.
    if (wanted !== announcement.text) Object.assign(announcement, { text: wanted, editedAt: now() });
    if (typeof pinned === 'boolean') announcement.pinned = pinned;
    return c.body(null, 204);
  });

  http.delete('/api/groups/:id/announcements/:announcementId', member, (c) => {
    const { id, announcementId } = c.req.param();
    const house = houseFor(id, c.var.account.player, 'announcements.manage');
    const gone = announcementIn(house, announcementId);
    // Puts a new array in place, so code that took the old one earlier still sees the deleted
    // announcement.
    house.announcements = house.announcements.filter((announcement) => announcement !== gone);
    return c.body(null, 204);
  });
}
