import { clockMinutes, MINUTES_PER_DAY, meridiemMinutes, minuteText } from '#shared/lib/clock-times';
import { epochMsOrNull, WEEKDAY_NAMES } from '#shared/lib/dates';
import { isRecord } from '#shared/lib/records';
import { isValidTimeZone, zonedParts } from '#shared/times/zones';
import { intervalsOn, WEEKDAY_KEYS } from './opening-hours';

export type OpenState =
  /** `closesAt` is omitted if the shop never closes. */
  | { status: 'open'; closesAt?: string }
  /** `when` is "today", "tomorrow" or a weekday. */
  | { status: 'closed'; opensAt: string; when: string }
  | { status: 'closed_indefinitely' }
  | { status: 'unknown' };

/** Opening hours in minutes from the start of the day on which the shop opens. `close` may be on the next day. */
interface Stretch {
  open: number;
  close: number;
}

/** The opening hours that start on a weekday (0 is Sunday; values above 6 wrap around). */
function stretchesOn(hours: unknown, weekday: number): Stretch[] {
  const day = WEEKDAY_KEYS[weekday % 7];
  const intervals = day ? intervalsOn(hours, day) : [];
  return intervals.flatMap((interval) => {
    const open = clockMinutes(interval.open);
    const close = clockMinutes(interval.close);
    if (open === null || close === null) return [];
    return [{ open, close: close < open ? close + MINUTES_PER_DAY : close }];
  });
}

/** Whether all days are open from 00:00 to 23:59. The missing minute before midnight is ignored. */
function isAlwaysOpen(hours: unknown): boolean {
  return WEEKDAY_KEYS.every((day) =>
    intervalsOn(hours, day).some(({ open, close }) => open === '00:00' && close === '23:59'),
  );
}

/** Whether a shop is open now, in its own time zone. */
export function openState(hours: unknown, zone: unknown, now: Date | number): OpenState {
  const time = epochMsOrNull(now);
  if (!isRecord(hours) || !isValidTimeZone(zone) || time === null) return { status: 'unknown' };

  if (isAlwaysOpen(hours)) return { status: 'open' };

  const { weekday, hour, minute } = zonedParts(time, zone);
  const moment = hour * 60 + minute;
  const running =
    stretchesOn(hours, weekday + 6).find(({ close }) => moment < close - MINUTES_PER_DAY) ??
    stretchesOn(hours, weekday).find(({ open, close }) => open <= moment && moment < close);
  if (running) return { status: 'open', closesAt: minuteText(running.close % MINUTES_PER_DAY) };

  for (let days = 0; days <= 7; days += 1) {
    const next = stretchesOn(hours, weekday + days).find(({ open }) => days > 0 || open > moment);
    if (!next) continue;
    const name = WEEKDAY_NAMES[(weekday + days) % 7] ?? '';
    return {
      status: 'closed',
      opensAt: minuteText(next.open),
      when: ['today', 'tomorrow'][days] ?? name,
    };
  }
  return { status: 'closed_indefinitely' };
}

/** "Opens 10:00 AM", or "Opens tomorrow 10:00 AM". */
export function opensText({ opensAt, when }: Extract<OpenState, { status: 'closed' }>): string {
  return when === 'today' ? `Opens ${opensAt}` : `Opens ${when} ${opensAt}`;
}

/** Whether an open shop closes within this number of minutes. */
export function closingSoon(
  state: OpenState | null | undefined,
  zone: unknown,
  now: Date | number,
  withinMinutes = 60,
): boolean {
  const time = epochMsOrNull(now);
  const closing = state?.status === 'open' ? meridiemMinutes(state.closesAt) : null;
  if (closing === null || !isValidTimeZone(zone) || time === null) return false;
  const { hour, minute } = zonedParts(time, zone);
  const left = (closing - (hour * 60 + minute) + MINUTES_PER_DAY) % MINUTES_PER_DAY;
  return left > 0 && left <= withinMinutes;
}
