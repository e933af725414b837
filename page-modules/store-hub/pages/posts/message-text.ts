import { SCREEN_MESSAGE_MAX } from '#shared/displays/screen-limits';
import { HOUR_MS, MINUTE_MS } from '#shared/lib/dates';
import { writtenText } from '#shared/lib/texts';

type MessageText = { value: string; error?: undefined } | { value?: undefined; error: string };

/** Normalizes a message to a single line, as TVs show it. Returns an error if it is empty or too long. */
export function normalizeMessage(given: unknown): MessageText {
  const value = writtenText(given).replace(/\s+/g, ' ').trim();
  if (value === '') return { error: 'Type the message first.' };
  if (value.length > SCREEN_MESSAGE_MAX) {
    return { error: `A message is at most ${SCREEN_MESSAGE_MAX} characters.` };
  }
  return { value };
}

export const POST_MESSAGE_DURATIONS = [
  { value: '1', label: '1 hour' },
  { value: '4', label: '4 hours' },
  { value: '12', label: '12 hours' },
  { value: '24', label: '24 hours' },
  { value: '', label: 'Until I remove it' },
] as const;

const LONGEST_HOURS = 24;

/** The end of a message that is shown for `hours`, or null for no end. */
export function expiryFor(hours: unknown, now: number): string | null {
  const count = Number.parseInt(writtenText(hours), 10);
  if (!(count >= 1 && count <= LONGEST_HOURS)) return null;
  // The service rejects more than a day, and its clock may be slightly behind.
  const spare = count === LONGEST_HOURS ? MINUTE_MS : 0;
  return new Date(now + count * HOUR_MS - spare).toISOString();
}
