import type { ShopAnnouncement } from '#shared/api/shop-content';
import { sortedBy } from '#shared/lib/sorting';
import type { Shop } from '../shop';

/** The shop's current announcements for its screens or its page, pinned ones first, then the newest. */
export function liveAnnouncements(
  { announcements }: Shop,
  place: 'onScreens' | 'onPage',
  now: Date,
): ShopAnnouncement[] {
  const live = announcements.filter(
    ({ startsAt, endsAt, [place]: isShown }) =>
      isShown && (!startsAt || new Date(startsAt) <= now) && (!endsAt || new Date(endsAt) > now),
  );
  return sortedBy(
    live,
    (a, b) => Number(b.pinned) - Number(a.pinned) || Date.parse(b.createdAt) - Date.parse(a.createdAt),
  );
}
