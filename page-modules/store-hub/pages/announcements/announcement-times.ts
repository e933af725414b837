/*
 * Tells from start, end and the current time whether an announcement is active, scheduled or
 * expired, and picks and sorts those of one status.
 */
import type { ShopAnnouncement } from '#shared/api/shop-content';
import { epochMsOrNull } from '#shared/lib/dates';
import { serviceNow } from '#shared/lib/now';

export type AnnouncementStatus = 'active' | 'scheduled' | 'expired';

export function announcementStatus(
  { startsAt, endsAt }: Pick<ShopAnnouncement, 'startsAt' | 'endsAt'>,
  now = serviceNow(),
): AnnouncementStatus {
  // A missing or unreadable time becomes null and sets no limit.
  const [start, end] = [epochMsOrNull(startsAt), epochMsOrNull(endsAt)];
  // Both limits count as reached at the exact moment: an end equal to `now` is expired, a start
  // equal to `now` is active. The end is checked first, so it wins over a later start.
  if (end !== null && end <= now) return 'expired';
  return start !== null && start > now ? 'scheduled' : 'active';
}

type Order = (a: ShopAnnouncement, b: ShopAnnouncement) => number;

const timeOf = (value: string | null) => epochMsOrNull(value) ?? 0;

/** Sort order of each list. */
const ORDERS: Readonly<Record<AnnouncementStatus, Order>> = {
  active: (a, b) => Number(b.pinned) - Number(a.pinned) || b.createdAt.localeCompare(a.createdAt),
  scheduled: (a, b) => timeOf(a.startsAt) - timeOf(b.startsAt),
  expired: (a, b) => timeOf(b.endsAt) - timeOf(a.endsAt),
};

export function announcementsWith(
  status: AnnouncementStatus,
  announcements: readonly ShopAnnouncement[],
): ShopAnnouncement[] {
  // Read once, so the whole list is judged by the same moment. `filter` makes a new array, so
  // sorting leaves the given one untouched.
  const now = serviceNow();
  return announcements.filter((one) => announcementStatus(one, now) === status).sort(ORDERS[status]);
}
