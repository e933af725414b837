/*
 * Recognises saves refused for coming too often and words the message, with the waiting time if it
 * is known.
 */
import { countText } from '#shared/lib/texts';
import { DeckRequestError } from '../../../play/decks/deck-client';

export function saveTooFastMessage(retryAfter: number | null): string {
  if (retryAfter === null) return "You're saving too fast. Try again in a moment.";
  return `You're saving too fast. Try again in ${countText(retryAfter, 'second')}.`;
}

export const isTooFast = (error: unknown): error is DeckRequestError =>
  error instanceof DeckRequestError && error.status === 429;
