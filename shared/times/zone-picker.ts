import { minuteText } from '#shared/lib/clock-times';
import { epochMsOrNull, MINUTE_MS } from '#shared/lib/dates';
import { twoDigits } from '#shared/lib/numbers';
import { ownValue } from '#shared/lib/records';
import { compareCodeUnits, sortedBy } from '#shared/lib/sorting';
import { COUNTRY_ZONES, ZONE_ALIASES } from './zone-table';
import { isValidTimeZone, type TimeZone, wallMs, zonedParts } from './zones';

export const UTC_ZONE = 'UTC';
/** The entry for UTC in the list of countries. */
export const UTC_COUNTRY = 'UTC';
export const UTC_LABEL = '(UTC±00:00) Coordinated Universal Time';

const UTC_ALIASES = ['UTC', 'Etc/UTC', 'Etc/GMT', 'GMT'];

/** Listed first. */
const COMMON_COUNTRIES = ['US', 'CA', 'GB', 'AU'];

export interface CountryOption {
  group: 'common' | 'all' | 'utc';
  code: string;
  name: string;
}

export interface ZoneOption {
  zone: string;
  label: string;
  /** Minutes east of UTC. */
  offset: number;
  /** Distinguishes the zone from others of the same country. */
  note: string;
}

export interface ZoneSummary {
  note: string;
  offsetNow: number;
  /** Null if the zone has no daylight saving time. */
  offsetSummer: number | null;
  localTime: string;
}

interface Place {
  country: string;
  comment: string;
}

let placesByZone: Map<string, Place> | undefined;

function placeOf(zone: string | null): Place | undefined {
  placesByZone ??= new Map(
    Object.entries(COUNTRY_ZONES).flatMap(([country, [, zones]]) =>
      zones.map(([name, comment]): [string, Place] => [name, { country, comment }]),
    ),
  );
  return zone === null ? undefined : placesByZone.get(zone);
}

/** The name of a zone in `COUNTRY_ZONES`, or null if it isn't listed. */
export function canonicalZone(zone: unknown): string | null {
  if (typeof zone !== 'string') return null;
  if (UTC_ALIASES.includes(zone)) return UTC_ZONE;
  return placeOf(zone) ? zone : (ownValue(ZONE_ALIASES, zone) ?? null);
}

export function countryOfZone(zone: unknown): string | null {
  const name = canonicalZone(zone);
  return name === UTC_ZONE ? UTC_COUNTRY : (placeOf(name)?.country ?? null);
}

function offsetAt(time: number, zone: TimeZone): number {
  return Math.round((wallMs(zonedParts(time, zone)) - time) / MINUTE_MS);
}

/** The offset from UTC in minutes, or null if the platform doesn't know the zone. */
export function utcOffsetMinutes(zone: unknown, instant: Date | number): number | null {
  const time = epochMsOrNull(instant);
  return time !== null && isValidTimeZone(zone) ? offsetAt(time, zone) : null;
}

/** Formats 330 as "UTC+05:30". */
export function formatUtcOffset(minutes: number): string {
  const sign = minutes === 0 ? '±' : minutes < 0 ? '−' : '+';
  const distance = Math.abs(minutes);
  return `UTC${sign}${twoDigits(Math.floor(distance / 60))}:${twoDigits(distance % 60)}`;
}

/** Formats "America/Argentina/Buenos_Aires" as "Buenos Aires". */
export function zoneCityName(zone: string): string {
  return zone.slice(zone.lastIndexOf('/') + 1).replaceAll('_', ' ');
}

/** The common name of a zone's time, such as "Central Time", or "" if there is none. */
export function zoneGenericName(zone: string, instant: Date | number): string {
  try {
    const parts = new Intl.DateTimeFormat('en-US', {
      timeZone: zone,
      timeZoneName: 'longGeneric',
    }).formatToParts(instant);
    const name = parts.find(({ type }) => type === 'timeZoneName')?.value ?? '';
    return /^(GMT|UTC)([+\-−]|$)/.test(name) ? '' : name;
  } catch {
    return '';
  }
}

/** "(UTC−06:00) Central Time — Chicago" */
export function timeZoneOptionLabel(
  zone: string,
  offset: number,
  comment: string,
  instant: Date | number,
): string {
  const name = zoneGenericName(zone, instant) || comment;
  return `(${formatUtcOffset(offset)}) ${name && `${name} — `}${zoneCityName(zone)}`;
}

export function countryOptions(): CountryOption[] {
  const countries = Object.entries(COUNTRY_ZONES).map(([code, [name]]) => ({ code, name }));
  const common = COMMON_COUNTRIES.flatMap((code) => countries.filter((country) => country.code === code));
  const others = countries.filter((country) => !common.includes(country));
  return [
    ...common.map((country): CountryOption => ({ group: 'common', ...country })),
    ...sortedBy(others, (a, b) => compareCodeUnits(a.name, b.name)).map(
      (country): CountryOption => ({ group: 'all', ...country }),
    ),
    { group: 'utc', code: UTC_COUNTRY, name: 'UTC (no country)' },
  ];
}

/** The zones of a country, from west to east. */
export function zoneOptions(country: unknown, instant: Date | number): ZoneOption[] {
  if (country === UTC_COUNTRY) return [{ zone: UTC_ZONE, label: UTC_LABEL, offset: 0, note: '' }];
  const [, zones] = ownValue(COUNTRY_ZONES, country) ?? ['', []];
  const options = zones.flatMap(([zone, note]): ZoneOption[] => {
    const offset = utcOffsetMinutes(zone, instant);
    return offset === null
      ? []
      : [{ zone, label: timeZoneOptionLabel(zone, offset, note, instant), offset, note }];
  });
  return sortedBy(
    options,
    (a, b) => a.offset - b.offset,
    (a, b) => compareCodeUnits(zoneCityName(a.zone), zoneCityName(b.zone)),
  );
}

/** The details of the selected zone, or null if the platform doesn't know it. */
export function zoneSummary(zone: unknown, instant: Date | number): ZoneSummary | null {
  const time = epochMsOrNull(instant);
  if (time === null || !isValidTimeZone(zone)) return null;

  const year = new Date(time).getUTCFullYear();
  const january = offsetAt(Date.UTC(year, 0), zone);
  const july = offsetAt(Date.UTC(year, 6), zone);
  const { hour, minute } = zonedParts(time, zone);
  return {
    note: placeOf(canonicalZone(zone))?.comment ?? '',
    offsetNow: offsetAt(time, zone),
    offsetSummer: january === july ? null : Math.max(january, july),
    localTime: minuteText(hour * 60 + minute),
  };
}

/** "Central Time · UTC−06:00 now · UTC−05:00 in summer · 3:40 PM", or "" if the platform doesn't know the zone. */
export function timeZoneSummaryText(zone: unknown, instant: Date | number): string {
  const summary = zoneSummary(zone, instant);
  if (!summary) return '';
  const { note, offsetNow, offsetSummer, localTime } = summary;
  return [
    note,
    `${formatUtcOffset(offsetNow)} now`,
    offsetSummer !== null && `${formatUtcOffset(offsetSummer)} in summer`,
    localTime,
  ]
    .filter(Boolean)
    .join(' · ');
}
