import { givenNumber, id, list, optional, type Read, record, text } from '#shared/lib/reading';

/** Shops that a service of maps knows: POST `/api/admin/places/suggest` */

export const PlaceSuggestion = record({
  placeId: id,
  name: text,
  /** As it is shown. The parts are for the form that proposes a shop. */
  formattedAddress: text,
  address: text,
  city: text,
  state: text,
  zipCode: text,
});
export type PlaceSuggestion = Read<typeof PlaceSuggestion>;

export const SuggestionsAnswer = record({
  suggestions: list(PlaceSuggestion),
  remainingToday: optional(givenNumber),
});
export type SuggestionsAnswer = Read<typeof SuggestionsAnswer>;
