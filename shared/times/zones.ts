declare const exists: unique symbol;

/**
 * The name of a valid time zone. Functions that show a time require it, so that the caller has to choose:
 * `eventTimeZone`, `shopTimeZone` or `viewerTimeZone`.
 */
export type TimeZone = string & { readonly [exists]: true };

/** Used for shops without a valid time zone. */
export const DEFAULT_SHOP_TIMEZONE = 'America/Chicago' as TimeZone;

/** Local date and time in a time zone. */
export interface ZonedParts {
  year: number;
  /** 1 to 12. */
  month: number;
  day: number;
  hour: number;
  minute: number;
  second: number;
  /** 0 is Sunday. */
  weekday: number;
}

/** Local time in milliseconds, as if it were UTC. Only useful to compare or subtract local times. */
export function wallMs({ year, month, day, hour, minute, second }: Omit<ZonedParts, 'weekday'>): number {
  // `Date.UTC` maps the years 0 to 99 to 1900 to 1999. They occur while the user is typing a year.
  return new Date(0).setUTCFullYear(year, month - 1, day) + ((hour * 60 + minute) * 60 + second) * 1000;
}

/** Cache, because creating a formatter is slow and lists need one for each row. */
const clocks = new Map<string, Intl.DateTimeFormat>();

function clockOf(zone: string): Intl.DateTimeFormat {
  const known = clocks.get(zone);
  if (known) return known;
  const clock = new Intl.DateTimeFormat('en-US', {
    timeZone: zone,
    hourCycle: 'h23',
    year: 'numeric',
    month: '2-digit',
    day: '2-digit',
    hour: '2-digit',
    minute: '2-digit',
    second: '2-digit',
  });
  clocks.set(zone, clock);
  return clock;
}

/** Whether the platform knows the time zone. */
export function isValidTimeZone(zone: unknown): zone is TimeZone {
  if (typeof zone !== 'string' || zone === '') return false;
  try {
    clockOf(zone);
    return true;
  } catch {
    return false;
  }
}

/** The zone, or the default of shops if it is missing or invalid. */
export function resolveEventTimeZone(zone: unknown): TimeZone {
  return isValidTimeZone(zone) ? zone : DEFAULT_SHOP_TIMEZONE;
}

/** Shop records have the field `timezone`, event records `timeZone`. */
interface Place {
  timezone?: string | null;
  timeZone?: string | null;
}

/** The time zone of a shop. */
export function shopTimeZone({ timezone, timeZone }: Place): TimeZone {
  return resolveEventTimeZone(timezone || timeZone);
}

/** The time zone of an event: its own, or that of its shop. */
export function eventTimeZone(
  { timeZone }: Pick<Place, 'timeZone'>,
  shop: Place | null | undefined,
): TimeZone {
  return isValidTimeZone(timeZone) ? timeZone : shopTimeZone(shop ?? {});
}

/** Local date and time at an instant. Throws for an invalid instant or time zone. */
export function zonedParts(instant: Date | number, zone: TimeZone): ZonedParts {
  const fields = new Map(
    clockOf(zone)
      .formatToParts(instant)
      .map(({ type, value }) => [type, Number(value)]),
  );
  const read = (type: Intl.DateTimeFormatPartTypes) => fields.get(type) ?? 0;
  const parts = {
    year: read('year'),
    month: read('month'),
    day: read('day'),
    hour: read('hour'),
    minute: read('minute'),
    second: read('second'),
  };
  return { ...parts, weekday: new Date(wallMs(parts)).getUTCDay() };
}

/** The device's time zone, for times that belong to no place. */
export function viewerTimeZone(): TimeZone {
  return new Intl.DateTimeFormat().resolvedOptions().timeZone as TimeZone;
}
