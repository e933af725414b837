import { twoDigits } from '#shared/lib/numbers';

/** Minutes and seconds as in "2:05"; a started second counts as a whole one. */
export function formatCountdown(ms: number): string {
  const seconds = Math.max(0, Math.ceil(ms / 1000));
  return `${Math.floor(seconds / 60)}:${twoDigits(seconds % 60)}`;
}
