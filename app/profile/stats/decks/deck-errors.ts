/*
 * Turns a failed save into texts for the deck editor. The status of the response is checked first
 * and gives a text for the whole form; otherwise the texts for known fields are used, with a
 * general message as the last resort.
 */
import { DECK_LIMITS, type DeckGame } from '#shared/cards/deck-rules';
import { isOneOf } from '#shared/lib/records';
import { GAME_NAMES } from '../../../content/games/game-names';
import { DeckRequestError } from '../../../play/decks/deck-client';
import { isTooFast, saveTooFastMessage } from './save-too-fast';

/** The fields for which the service can send errors. */
const DECK_EDITABLE_FIELDS = ['name', 'description', 'identity', 'formatId', 'anchorCardId'] as const;
type DeckField = (typeof DECK_EDITABLE_FIELDS)[number];

export interface DeckErrors {
  form?: string;
  fields?: Partial<Record<DeckField, string>>;
}

/** Converts an error into texts for the form and its fields. */
export function deckErrorsOf(error: unknown, game: DeckGame): DeckErrors {
  if (isTooFast(error)) return { form: saveTooFastMessage(error.retryAfter) };
  // Errors of other kinds get status 0 and no fields, so they end at the general message.
  const { status = 0, fields = {} } = error instanceof DeckRequestError ? error : {};
  if (status === 503) return { form: 'Card data is unavailable right now' };
  if (status === 409) return { form: `You've reached ${DECK_LIMITS.perGame} ${GAME_NAMES[game]} decks` };
  // Texts for unknown fields are dropped, since the form has no place to show them.
  const known = Object.entries(fields).filter(([field]) => isOneOf(DECK_EDITABLE_FIELDS, field));
  return known.length > 0
    ? { fields: Object.fromEntries(known) }
    : { form: 'Failed to save deck. Please try again.' };
}
