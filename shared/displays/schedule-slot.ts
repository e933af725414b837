import { MINUTES_PER_DAY } from '#shared/lib/clock-times';
import { isWholeBetween } from '#shared/lib/numbers';
import { isRecord } from '#shared/lib/records';

/** A weekly time slot of an in-store screen. If `endMin` is before `startMin`, the slot continues into the next day. */
export interface ScheduleSlot {
  /** The weekdays on which the slot starts, as bits: 1 for Sunday to 64 for Saturday. */
  days: number;
  /** Minutes since midnight; the end is exclusive. */
  startMin: number;
  endMin: number;
}

export function isValidScheduleSlot(slot: unknown): slot is ScheduleSlot {
  return (
    isRecord(slot) &&
    isWholeBetween(slot.days, 1, 127) &&
    isWholeBetween(slot.startMin, 0, MINUTES_PER_DAY - 1) &&
    isWholeBetween(slot.endMin, 1, MINUTES_PER_DAY) &&
    slot.startMin !== slot.endMin
  );
}

/** How many minutes ago the slot started, at this minute of this weekday (0 is Sunday); null if it isn't running. */
export function slotMinutesSinceStart(slot: unknown, weekday: number, minute: number): number | null {
  if (!isValidScheduleSlot(slot)) return null;
  const { days, startMin, endMin } = slot;
  const startsOn = (day: number) => (days & (1 << day)) !== 0;
  const overnight = startMin > endMin;

  if (startsOn(weekday) && minute >= startMin && (overnight || minute < endMin)) return minute - startMin;
  if (overnight && startsOn((weekday + 6) % 7) && minute < endMin) return MINUTES_PER_DAY - startMin + minute;
  return null;
}
