declare const exists: unique symbol;

/**
 * The name of a zone that exists. Whatever tells a moment asks for one, so that whoever calls it has to say by whose
 * clocks: `eventTimeZone`, `shopTimeZone` or `viewerTimeZone`.
 */
export type TimeZone = string & { readonly [exists]: true };

/** Where a shop is taken to be as long as it names no zone that exists. */
export const DEFAULT_SHOP_TIMEZONE = 'America/Chicago' as TimeZone;

/** What calendar and clock show in a zone. */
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

/** What the clock shows, as milliseconds since an epoch of its own zone. */
export function wallMs({ year, month, day, hour, minute, second }: Omit<ZonedParts, 'weekday'>): number {
  // `Date.UTC` would move the first hundred years, which someone passes who is still typing a date, to the 20th century.
  return new Date(0).setUTCFullYear(year, month - 1, day) + ((hour * 60 + minute) * 60 + second) * 1000;
}

/** Making a clock takes far longer than reading it, and lists read it for each of their rows. */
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

/** Whether the platform knows a time zone of that name. */
export function isValidTimeZone(zone: unknown): zone is TimeZone {
  if (typeof zone !== 'string' || zone === '') return false;
  try {
    clockOf(zone);
    return true;
  } catch {
    return false;
  }
}

/** The zone itself, or the one that stands in for a missing or unknown one in what is stored of shops. */
export function resolveEventTimeZone(zone: unknown): TimeZone {
  return isValidTimeZone(zone) ? zone : DEFAULT_SHOP_TIMEZONE;
}

/** Records of shops call it `timezone`, and what tells of their events `timeZone`. */
interface Place {
  timezone?: string | null;
  timeZone?: string | null;
}

/** By whose clocks a shop lives. */
export function shopTimeZone({ timezone, timeZone }: Place): TimeZone {
  return resolveEventTimeZone(timezone || timeZone);
}

/** By whose clocks something takes place: its own, else those of its shop. */
export function eventTimeZone(
  { timeZone }: Pick<Place, 'timeZone'>,
  shop: Place | null | undefined,
): TimeZone {
  return isValidTimeZone(timeZone) ? timeZone : shopTimeZone(shop ?? {});
}

/** What the clock of a zone shows at an instant. Throws when either doesn't exist. */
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

/** Where this device is, by whose clocks what belongs to no place is told. */
export function viewerTimeZone(): TimeZone {
  return new Intl.DateTimeFormat().resolvedOptions().timeZone as TimeZone;
}
