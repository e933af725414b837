/*
 * Reads an event's schedule from unknown data and formats the time range of an entry. Entries are
 * rebuilt from their known fields, so other properties are left behind, and their order is kept.
 */
import { clockMinutes, formatClockTime } from '#shared/lib/clock-times';
import { isRecord } from '#shared/lib/records';
import { cutText } from '#shared/lib/texts';

export const AGENDA_MAX_ITEMS = 24;
export const AGENDA_LABEL_MAX = 120;

/** An entry of an event's schedule, with times such as "19:05". */
export interface AgendaItem {
  start: string;
  end?: string;
  label: string;
}

function isClockTime(value: unknown): value is string {
  return clockMinutes(value) !== null;
}

/** The valid entries of a schedule, up to the maximum number. */
export function normalizeAgenda(items: unknown): AgendaItem[] {
  if (!Array.isArray(items)) return [];
  // The limit is applied after filtering, so dropped entries don't use up any of the 24 places.
  return items
    .flatMap((item: unknown): AgendaItem[] => {
      if (!isRecord(item) || !isClockTime(item.start) || typeof item.label !== 'string') return [];
      // Trimming comes before cutting, so leading spaces don't count towards the 120 characters
      // and a label of spaces ends up empty.
      const label = cutText(item.label.trim(), AGENDA_LABEL_MAX);
      if (label === '') return [];
      const { start, end } = item;
      return [isClockTime(end) ? { start, end, label } : { start, label }];
    })
    .slice(0, AGENDA_MAX_ITEMS);
}

export function hoursRangeText({ start, end }: Pick<AgendaItem, 'start' | 'end'>): string {
  return end ? `${formatClockTime(start)} – ${formatClockTime(end)}` : formatClockTime(start);
}
