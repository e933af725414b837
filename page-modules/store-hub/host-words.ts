import { attempt } from '#modules/kit/frame/host-api';
import { library } from '#modules/kit/frame/libraries';
import type { EventDayBlock, EventWhenMode } from '#shared/events/event-when';
import { isRecord } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import type { TimeZone } from '#shared/times/zones';

/** How the hub's host words what an event costs, who comes and when it is. "" where it has no words for it. */

type When = [start: unknown, end: unknown, zone: TimeZone];

export const entryChip = (event: object) => textOf(attempt(library('copy').entryChip, event));
export const costLabel = (cost: string | null) => textOf(attempt(library('copy').costLabel, cost));
export const seatsLabel = (signUps: number, capacity: number | null = null) =>
  textOf(attempt(library('copy').seatsLabel, signUps, capacity));

export function whenText(...[start, end, zone, mode]: [...When, mode: EventWhenMode]): string {
  return textOf(attempt(library('events').formatEventWhen, start, end, zone, mode));
}

/** The day as a calendar leaf shows it. */
export function dayBlock(...[start, end, zone]: When): EventDayBlock | null {
  const block: unknown = attempt(library('events').formatEventWhen, start, end, zone, 'block');
  return isRecord(block)
    ? { month: textOf(block.month), day: textOf(block.day), weekday: textOf(block.weekday) }
    : null;
}
