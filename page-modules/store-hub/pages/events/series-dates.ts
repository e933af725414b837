import { attempt } from '#modules/kit/frame/host-api';
import { library } from '#modules/kit/frame/libraries';
import type { EventSeries } from '#shared/api/event-series';
import type { ShopRecord } from '#shared/api/shops';
import { epochMsOrNull } from '#shared/lib/dates';
import { listOf } from '#shared/lib/lists';
import { textOf } from '#shared/lib/texts';

/** How often a series repeats, in the words of the host's library if it has any. */
export function repetitionText(series: EventSeries | undefined): string {
  return textOf(series?.rule && attempt(library('shops').recurrenceLabel, series.rule)) || 'Repeats';
}

/** Dates of a series in a period, in milliseconds since the epoch. Empty if the host has no `expandSeries`. */
export function datesOfSeries(
  { rule, startsOn, until }: EventSeries,
  { timezone }: ShopRecord,
  [from, to]: readonly [from: number, to: number],
): number[] {
  if (!rule || !timezone) return [];
  const window = [new Date(from), new Date(to)] as const;
  const dates = attempt(library('shops').expandSeries, rule, startsOn, until, timezone, ...window);
  return listOf(dates).flatMap((date) => epochMsOrNull(date) ?? []);
}
