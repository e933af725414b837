import type { EventDayBlock, EventWhenMode } from '#shared/events/event-when';
import { isRecord } from '#shared/lib/records';
import { textOf, writtenText } from '#shared/lib/texts';
import type * as eventLabels from '#shared/organizer/event-labels';
import { attempt } from './host-api';
import { library } from './libraries';

/**
 * Price, seats and time of an event, in the words of the host. Where the host has no function for it, `otherwise` makes
 * the text; without `otherwise` it is "".
 */

export function entryText(event: object, otherwise?: typeof eventLabels.entryChip): string {
  return textOf(attempt(library('copy').entryChip ?? otherwise, event));
}

export function costText(cost: string | null, otherwise?: typeof eventLabels.costLabel): string {
  return textOf(attempt(library('copy').costLabel ?? otherwise, cost));
}

export function seatsText(
  signUps: number,
  capacity: number | null = null,
  otherwise?: typeof eventLabels.seatsLabel,
): string {
  return textOf(attempt(library('copy').seatsLabel ?? otherwise, signUps, capacity));
}

export function whenText(start: unknown, end: unknown, zone: unknown, mode: EventWhenMode): string {
  return textOf(attempt(library('events').formatEventWhen, start, end, zone, mode));
}

/** The day of an event for a calendar tile. */
export function dayBlock(start: unknown, end: unknown, zone: unknown): EventDayBlock | null {
  const block: unknown = attempt(library('events').formatEventWhen, start, end, zone, 'block');
  if (!isRecord(block)) return null;
  const { month, day, weekday } = block;
  return { month: writtenText(month), day: writtenText(day), weekday: writtenText(weekday) };
}
