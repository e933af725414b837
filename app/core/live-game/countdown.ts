import { secondsLeft } from '#shared/lib/dates';
import { twoDigits } from '#shared/lib/numbers';

/** Formats a duration as minutes and seconds: "2:05". */
export function formatCountdown(ms: number): string {
  const seconds = secondsLeft(ms);
  return `${Math.floor(seconds / 60)}:${twoDigits(seconds % 60)}`;
}
