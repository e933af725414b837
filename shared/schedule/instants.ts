/** Milliseconds since the epoch of a date or of anything that reads as one; 0 for the rest. */
export function toEpochMs(value: unknown): number {
  const readable = value instanceof Date || typeof value === 'string' || typeof value === 'number';
  const time = readable ? new Date(value).getTime() : Number.NaN;
  return Number.isNaN(time) ? 0 : time;
}

/** The day on which an instant falls here, as in "March 5, 2026" or "Mar 5, 2026"; null for what is no instant. */
export function localDayText(instant: unknown, month: 'long' | 'short'): string | null {
  const date = new Date(typeof instant === 'string' ? instant : Number.NaN);
  return Number.isNaN(date.getTime())
    ? null
    : date.toLocaleDateString('en-US', { month, day: 'numeric', year: 'numeric' });
}
