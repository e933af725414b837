import { attempt } from '#modules/kit/frame/host-api';
import { library } from '#modules/kit/frame/libraries';
import type { EventSeries } from '#shared/api/event-series';
import type { ShopRecord } from '#shared/api/shops';
import { epochMsOrNull } from '#shared/lib/dates';
import { listOf } from '#shared/lib/lists';
import { textOf } from '#shared/lib/texts';

/** How often a series comes, in the host's words where it has some. */
export function repetitionText(series: EventSeries | undefined): string {
  return textOf(series?.rule && attempt(library('shops').recurrenceLabel, series.rule)) || 'Repeats';
}

/** When a series takes place between two instants, by the host's rules; none where it has none. */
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
