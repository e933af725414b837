/*
 * Reads words, labels and rules from libraries that the host page may provide, and falls back to
 * the service's own when they are absent. Each function looks its library up when it is called, so
 * nothing depends on the host's scripts being ready when this module loads. Callers get a usable
 * value either way and needn't check for the library themselves.
 */
import { attempt } from '#modules/kit/frame/host-api';
import { library } from '#modules/kit/frame/libraries';
import { formatClockTime } from '#shared/lib/clock-times';
import { toEpochMs } from '#shared/lib/dates';
import { listOf } from '#shared/lib/lists';
import { type Markup, trustedMarkup } from '#shared/lib/markup';
import { ownValue, recordOf } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import { groupedHoursRows, type HoursRow } from '#shared/shops/opening-hours';
import { unknownGameName } from '#shared/shops/shop-texts';

/** Wrappers around the host's libraries, with fallbacks for missing ones. */

/** The host's word for something that `term` doesn't cover, or `own`. */
export function hostTerm(name: string, own: string): string {
  return textOf(ownValue<string>(recordOf(library('copy').GLOSSARY), name)) || own;
}

export function gameName(value: unknown): string {
  // The trimmed name is used for both the lookup and the fallback, so " chess " finds the entry
  // "chess".
  const name = textOf(value).trim();
  return textOf(ownValue(recordOf(library('game').TABLE), name)?.label) || unknownGameName(name);
}

export function categoryLabel(category: string): string {
  return ownValue<string>(recordOf(library('shops').SHOP_CATEGORY_LABELS), category) ?? category;
}

/** The weekly opening hours. Days with the same hours share a row. */
export function weekRows(hours: object): { label: string; times: string }[] {
  // The two defaults are independent: a host that supplies only `formatTime` still gets the
  // built-in grouping of days.
  const { groupWeeklyHours = groupedHoursRows, formatTime = formatClockTime } = library('shops');
  const timesOf = ({ intervals }: HoursRow) =>
    listOf(intervals).map(({ open, close }) => `${formatTime(open)} – ${formatTime(close)}`);
  // A day with two intervals gets both in one text, separated by a comma; a row without intervals
  // reads "Closed".
  return listOf(attempt(groupWeeklyHours, hours)).map((row) => ({
    label: row.label,
    times: timesOf(row).join(', ') || 'Closed',
  }));
}

export function isDisplayable(event: { startDate: string }, now: Date): boolean {
  // The fallback knows only the start: an event that begins exactly now is displayed, one that
  // began a minute ago isn't. The host's own rule, if present, decides alone.
  const { isEventDisplayable } = library('events');
  return isEventDisplayable ? isEventDisplayable(event, now) : toEpochMs(event.startDate) >= now.getTime();
}

/** Marks sample data. */
export function samplePill(isSample: unknown): Markup {
  return trustedMarkup(textOf(attempt(library('sample').pillHtml, isSample)));
}
