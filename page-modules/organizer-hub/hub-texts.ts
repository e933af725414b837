import { whenText } from '#modules/kit/frame/event-words';
import type { HubEvent, HubTournament, OrganizerHubRecord } from '#shared/api/organizer-hub';
import { timeOfDayText } from '#shared/lib/clock-times';
import {
  DAY_MS,
  dateHere,
  epochMsOrNull,
  HOUR_MS,
  localDayText,
  MINUTE_MS,
  MONTH_NAMES,
  SECOND_MS,
  shortName,
} from '#shared/lib/dates';
import { serviceNow } from '#shared/lib/now';
import { isValidTimeZone, resolveEventTimeZone, type TimeZone, viewerTimeZone } from '#shared/times/zones';

/** "Jan 5 · 7:00 PM", in the viewer's time zone. All functions here return "" for an invalid time. */
export function formatHubWhen(instant: unknown): string {
  const time = epochMsOrNull(instant || null);
  if (time === null) return '';
  const date = new Date(time);
  return `${shortName(MONTH_NAMES, date.getMonth())} ${date.getDate()} · ${timeOfDayText(date)}`;
}

/** "Jan 5, 2026" */
export function formatHubDay(instant: unknown): string {
  return localDayText(instant, 'short') ?? '';
}

/** Like `formatHubDay`, but in the viewer's language. */
export function formatHubDate(instant: string | null | undefined): string {
  const parts = { year: 'numeric', month: 'short', day: 'numeric' } as const;
  return dateHere(instant || null)?.toLocaleDateString(undefined, parts) ?? '';
}

/** "5m ago". Uses hours up to two days. */
export function relativeTimeShort(instant: unknown, now = serviceNow()): string {
  const then = epochMsOrNull(instant || null);
  if (then === null) return '';
  const seconds = Math.max(0, Math.round((now - then) / SECOND_MS));
  const minutes = Math.round((seconds * SECOND_MS) / MINUTE_MS);
  const hours = Math.round((minutes * MINUTE_MS) / HOUR_MS);
  if (seconds < 60) return 'just now';
  if (minutes < 60) return `${minutes}m ago`;
  return hours < 48 ? `${hours}h ago` : `${Math.round((hours * HOUR_MS) / DAY_MS)}d ago`;
}

/** A dash if the service sends no number. */
export function formatCount(value: unknown): string {
  return Number.isFinite(value) ? String(value) : '—';
}

/** "Chicago, IL" */
export function shopPlace({ city, state }: { city: string; state: string }): string {
  return [city, state].filter(Boolean).join(', ');
}

/** Date and time of an event, formatted by the host's library. */
export function hubEventWhen(start: string | null, end: string | null, zone: TimeZone): string {
  if (!start) return '';
  return whenText(start, end, zone, 'short');
}

function shopZone({ shops }: OrganizerHubRecord, shopId: string | null | undefined): string | undefined {
  return shops.find(({ id }) => id === shopId)?.timezone;
}

export function hubEventZone(
  hub: OrganizerHubRecord,
  { timeZone, shopId }: Pick<HubEvent, 'timeZone' | 'shopId'>,
): TimeZone {
  return resolveEventTimeZone([timeZone, shopZone(hub, shopId)].find(isValidTimeZone));
}

/** The time zone of the venue, else the tournament's own, its shop's or the viewer's. */
export function hubTournamentZone(hub: OrganizerHubRecord, tournament: HubTournament): TimeZone {
  const { event, hostShop, timeZone, shopId } = tournament;
  const zones = [shopZone(hub, event?.shopId), hostShop?.timeZone, timeZone, shopZone(hub, shopId)];
  return zones.find(isValidTimeZone) ?? viewerTimeZone();
}
