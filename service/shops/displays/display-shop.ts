/*
 * Condenses a shop's profile and opening hours into short texts for a screen. Opening hours appear
 * three times: as the current state, as today's ranges and as grouped rows for the week. Where
 * nothing useful can be said, the texts are empty instead of claiming that the shop is closed.
 */
import { publicShareLink } from '#shared/chat/shares';
import type { DisplayShop } from '#shared/displays/model/display-model';
import { hoursRangeText } from '#shared/events/agenda';
import { openState } from '#shared/shops/open-state';
import {
  groupedHoursRows,
  hasAnyHours,
  intervalsOn,
  type OpeningInterval,
  WEEKDAY_KEYS,
} from '#shared/shops/opening-hours';
import { isValidTimeZone, zonedParts } from '#shared/times/zones';
import { qrCode } from '../../core/qr-code';
import type { Shop } from '../shop';

/** "7 PM" is easier to read from a distance than "7:00 PM". */
const shortTimes = (text: string) => text.replaceAll(':00', '');

/**
 * Joins several ranges of a day with commas. A day without intervals yields an empty text, which
 * becomes "Closed".
 */
function hoursText(intervals: readonly OpeningInterval[]): string {
  const ranges = intervals.map(({ open, close }) => hoursRangeText({ start: open, end: close }));
  return shortTimes(ranges.join(', ')) || 'Closed';
}

function openText({ hours, timezone }: Shop, now: Date): string {
  const state = openState(hours, timezone, now);
  switch (state.status) {
    case 'open':
      return state.closesAt ? `Open until ${state.closesAt}` : 'Open';
    case 'closed':
      // The day is added only when it isn't today.
      return `Opens ${state.opensAt}${state.when === 'today' ? '' : ` ${state.when}`}`;
    default:
      return '';
  }
}

function todaysHours({ hours, timezone }: Shop, now: Date): string {
  // An invalid time zone leaves `day` undefined, and the result is empty because the local weekday
  // is unknown. A shop without any hours also gets an empty text, not "Closed".
  const day = isValidTimeZone(timezone) ? WEEKDAY_KEYS[zonedParts(now, timezone).weekday] : undefined;
  return day && hasAnyHours(hours) ? hoursText(intervalsOn(hours, day)) : '';
}

/** The shop's own data on its screens. */
export function displayShop(shop: Shop, now: Date): DisplayShop {
  const { id, name, logoUrl, bannerUrl, description, hours, timezone } = shop;
  // The tagline is the description's first sentence. The split happens at whitespace after a full
  // stop, exclamation or question mark and keeps the mark: "Cards and coffee. Open late!" gives
  // "Cards and coffee."
  return {
    name,
    initials: '',
    logoUrl: logoUrl ?? '',
    bannerUrl: bannerUrl ?? '',
    tagline: description.split(/(?<=[.!?])\s/)[0] ?? '',
    open: shortTimes(openText(shop, now)),
    today: todaysHours(shop, now),
    // Without any hours the shop would appear to be closed all week.
    hours: hasAnyHours(hours)
      ? groupedHoursRows(hours).map(({ label, intervals }) => ({ days: label, time: hoursText(intervals) }))
      : [],
    tz: timezone,
    qr: qrCode(publicShareLink('shop', id)),
  };
}
