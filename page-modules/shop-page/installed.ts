import { attempt } from '#modules/kit/frame/host-api';
import { library } from '#modules/kit/frame/libraries';
import type { EventDayBlock } from '#shared/events/event-when';
import { formatClockTime } from '#shared/lib/clock-times';
import { toEpochMs } from '#shared/lib/dates';
import { listOf } from '#shared/lib/lists';
import { type Markup, trustedMarkup } from '#shared/lib/markup';
import { ownValue, recordOf } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import * as labels from '#shared/organizer/event-labels';
import { groupedHoursRows, type HoursRow } from '#shared/shops/opening-hours';
import { unknownGameName } from '#shared/shops/shop-texts';

/** What shop pages have of their host's libraries. They do without whatever it doesn't install. */

/** What the host calls a thing that isn't among our own words. */
export function hostTerm(name: string, own: string): string {
  return textOf(ownValue<string>(recordOf(library('copy').GLOSSARY), name)) || own;
}

export function gameName(value: unknown): string {
  const name = textOf(value).trim();
  return textOf(ownValue(recordOf(library('game').TABLE), name)?.label) || unknownGameName(name);
}

export function categoryLabel(category: string): string {
  return ownValue<string>(recordOf(library('shops').SHOP_CATEGORY_LABELS), category) ?? category;
}

/** What it costs to play, how many signed up, and what an event says of its cost itself. */
export const entryChip = (event: object) =>
  textOf(attempt(library('copy').entryChip ?? labels.entryChip, event));
export const seatsLabel = (signUps: number, capacity: number | null) =>
  textOf(attempt(library('copy').seatsLabel ?? labels.seatsLabel, signUps, capacity));
export const costLabel = (cost: string | null) =>
  textOf(attempt(library('copy').costLabel ?? labels.costLabel, cost));

/** When a shop is open, days alike in one row. */
export function weekRows(hours: object): { label: string; times: string }[] {
  const { groupWeeklyHours = groupedHoursRows, formatTime = formatClockTime } = library('shops');
  const timesOf = ({ intervals }: HoursRow) =>
    listOf(intervals).map(({ open, close }) => `${formatTime(open)} – ${formatTime(close)}`);
  return listOf(attempt(groupWeeklyHours, hours)).map((row) => ({
    label: row.label,
    times: timesOf(row).join(', ') || 'Closed',
  }));
}

/** When something is, in words. */
export function whenText(start: unknown, zone: unknown, mode: 'short' | 'time' | 'long'): string {
  return textOf(attempt(library('events').formatEventWhen, start, null, zone, mode));
}

/** Its day, as a calendar's page shows it. */
export function dayBlock(start: unknown, zone: unknown): EventDayBlock | null {
  const block = attempt(library('events').formatEventWhen, start, null, zone, 'block');
  return block && typeof block === 'object' ? block : null;
}

export function isDisplayable(event: { startDate: string }, now: Date): boolean {
  const { isEventDisplayable } = library('events');
  return isEventDisplayable ? isEventDisplayable(event, now) : toEpochMs(event.startDate) >= now.getTime();
}

/** Marks what was made up to try things out. */
export function samplePill(isSample: unknown): Markup {
  return trustedMarkup(textOf(attempt(library('sample').pillHtml, isSample)));
}
