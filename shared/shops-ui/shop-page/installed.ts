import type { EventDayBlock } from '#shared/events/event-when';
import { toEpochMs } from '#shared/lib/dates';
import { type Markup, trustedMarkup } from '#shared/lib/markup';
import { ownValue, recordOf } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import { unknownGameName } from '#shared/shops/shop-texts';
import { attempt } from '#shared/ui/page-module/host-api';
import { library } from '#shared/ui/page-module/libraries';

/** What shop pages have of their host's libraries. They do without whatever it doesn't install. */

export function gameName(value: unknown): string {
  const name = textOf(value).trim();
  return textOf(ownValue(recordOf(library('game').TABLE), name)?.label) || unknownGameName(name);
}

export function categoryLabel(category: string): string {
  return ownValue<string>(recordOf(library('shops').SHOP_CATEGORY_LABELS), category) ?? category;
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
