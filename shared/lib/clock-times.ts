import { twoDigits } from './numbers';

const CLOCK_TIME = /^([01]\d|2[0-3]):([0-5]\d)$/;
const MERIDIEM_TIME = /^(\d{1,2}):([0-5]\d)\s*([AP])M$/i;

export const MINUTES_PER_DAY = 1440;

/** Minutes since midnight for a time from "00:00" to "23:59"; null for anything else. */
export function clockMinutes(time: unknown): number | null {
  const match = typeof time === 'string' ? CLOCK_TIME.exec(time) : null;
  return match && Number(match[1]) * 60 + Number(match[2]);
}

/** Formats minutes since midnight for display: "7:05 PM". */
export function minuteText(minute: number): string {
  const hour = Math.floor(minute / 60);
  return `${hour % 12 || 12}:${twoDigits(minute % 60)} ${hour < 12 ? 'AM' : 'PM'}`;
}

/** The local time of day of a date: "7:05 PM". */
export function timeOfDayText(date: Date): string {
  return minuteText(date.getHours() * 60 + date.getMinutes());
}

/** Turns "19:05" into "7:05 PM". Anything that isn't such a time is returned unchanged. */
export function formatClockTime<T>(time: T): string | T {
  const minutes = clockMinutes(time);
  return minutes === null ? time : minuteText(minutes);
}

/** Minutes since midnight for a time such as "7:05 PM"; null for anything else. */
export function meridiemMinutes(text: unknown): number | null {
  const match = typeof text === 'string' ? MERIDIEM_TIME.exec(text.trim()) : null;
  const hour = Number(match?.[1]);
  if (!match || hour < 1 || hour > 12) return null;
  const afternoon = match[3]?.toUpperCase() === 'P';
  return ((hour % 12) + (afternoon ? 12 : 0)) * 60 + Number(match[2]);
}

/** Formats seconds as minutes and seconds, each with at least two digits: "09:05". */
export function formatStopwatch(seconds: number): string {
  const whole = Math.max(0, Math.floor(seconds));
  return `${twoDigits(Math.floor(whole / 60))}:${twoDigits(whole % 60)}`;
}

/** Formats seconds as on a timer: "0:59", "12:05", "1:02:05". */
export function formatTimer(seconds: number): string {
  const whole = Math.max(0, Math.floor(seconds));
  const [hours, minutes] = [Math.floor(whole / 3600), Math.floor(whole / 60) % 60];
  const rest = twoDigits(whole % 60);
  return hours > 0 ? `${hours}:${twoDigits(minutes)}:${rest}` : `${minutes}:${rest}`;
}
