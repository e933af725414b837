/*
 * Turns the instants, counts and places of the hub's records into the short texts its panels show,
 * and finds the time zone for an event or a tournament. The formatters accept missing values and
 * give back an empty text, or a dash for a count, so callers can drop the result without checks of
 * their own. The zone functions look for a shop in the record and leave the decision to
 * eventTimeZone.
 */
import type { HubEvent, HubTournament, OrganizerHubRecord } from '#shared/api/organizer-hub';
import { minuteText } from '#shared/lib/clock-times';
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
import { eventTimeZone, type TimeZone } from '#shared/times/zones';

/** "Jan 5 · 7:00 PM", by the clock of whoever looks at it. "" for what is no instant, as everywhere here. */
export function formatHubWhen(instant: unknown): string {
  // An empty text, undefined and 0 all go on as null, so 0 isn't read as the start of 1970.
  const time = epochMsOrNull(instant || null);
  if (time === null) return '';
  const date = new Date(time);
  const minute = date.getHours() * 60 + date.getMinutes();
  return `${shortName(MONTH_NAMES, date.getMonth())} ${date.getDate()} · ${minuteText(minute)}`;
}

/** "Jan 5, 2026" */
export function formatHubDay(instant: unknown): string {
  return localDayText(instant, 'short') ?? '';
}

/** The same in the viewer's own language. */
export function formatHubDate(instant: string | null | undefined): string {
  const parts = { year: 'numeric', month: 'short', day: 'numeric' } as const;
  return dateHere(instant || null)?.toLocaleDateString(undefined, parts) ?? '';
}

/** "5m ago". Hours go on for two days. */
export function relativeTimeShort(instant: unknown, now = serviceNow()): string {
  const then = epochMsOrNull(instant || null);
  if (then === null) return '';
  // An instant ahead of now counts as 0 seconds and reads "just now".
  const seconds = Math.max(0, Math.round((now - then) / SECOND_MS));
  // Each unit is rounded from the rounded one before it: 59 minutes and 30 seconds become 60
  // minutes, which is shown as "1h ago".
  const minutes = Math.round((seconds * SECOND_MS) / MINUTE_MS);
  const hours = Math.round((minutes * MINUTE_MS) / HOUR_MS);
  if (seconds < 60) return 'just now';
  if (minutes < 60) return `${minutes}m ago`;
  return hours < 48 ? `${hours}h ago` : `${Math.round((hours * HOUR_MS) / DAY_MS)}d ago`;
}

/** A number, or a dash where the service tells none. */
export function formatCount(value: unknown): string {
  // A number in a string isn't finite here and gives the dash, while 0 is shown as "0".
  return Number.isFinite(value) ? String(value) : '—';
}

/** "Chicago, IL" */
export function shopPlace({ city, state }: { city: string; state: string }): string {
  return [city, state].filter(Boolean).join(', ');
}

export function hubEventZone(
  { shops }: OrganizerHubRecord,
  event: Pick<HubEvent, 'timeZone' | 'shopId'>,
): TimeZone {
  return eventTimeZone(
    event,
    shops.find(({ id }) => id === event.shopId),
  );
}

export function hubTournamentZone({ shops }: OrganizerHubRecord, tournament: HubTournament): TimeZone {
  const { event, hostShop } = tournament;
  // With `||` an empty shopId of the event also falls back to the tournament's own.
  const shopId = event?.shopId || tournament.shopId;
  return eventTimeZone(tournament, hostShop ?? shops.find(({ id }) => id === shopId));
}
