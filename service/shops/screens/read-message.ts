/*
 * Turns the unchecked fields of a request into a message's text and expiry, or throws a Refusal
 * with status 400 at the first rule that they break.
 */
import type { ScreenMessage } from '#shared/api/screens';
import { SCREEN_MESSAGE_MAX } from '#shared/displays/screen-limits';
import { epochMsOrNull, HOUR_MS } from '#shared/lib/dates';
import type { UnknownRecord } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import { containsProfanity } from '#shared/text-filter/censor';
import { Refusal } from '../../core/refusal';

const LONGEST_HOURS = 24;

/** Validates a message for a screen. */
export function readMessage(
  { text: given, expiresAt }: UnknownRecord,
  now: Date,
): Omit<ScreenMessage, 'viaPass'> {
  const text = textOf(given).trim();
  if (text === '') throw new Refusal(400, 'Type a message first.');
  // Counted after trimming, so spaces around the text don't use up the limit.
  if (text.length > SCREEN_MESSAGE_MAX) {
    throw new Refusal(400, `Messages can be up to ${SCREEN_MESSAGE_MAX} characters.`);
  }
  if (containsProfanity(text)) throw new Refusal(400, 'message_blocked');
  if (expiresAt === undefined || expiresAt === null) return { text, expiresAt: null };
  const hours = ((epochMsOrNull(expiresAt) ?? Number.NaN) - now.getTime()) / HOUR_MS;
  // An unreadable time becomes NaN above, and comparisons with NaN are false, so the negated
  // condition refuses it too. Written as `hours <= 0 || hours > LONGEST_HOURS` it would let NaN
  // through. An expiry 24 hours ahead is accepted, one of 25 hours or exactly now isn't.
  if (!(hours > 0 && hours <= LONGEST_HOURS)) {
    throw new Refusal(400, `A message can stay for up to ${LONGEST_HOURS} hours.`);
  }
  return { text, expiresAt: textOf(expiresAt) };
}
