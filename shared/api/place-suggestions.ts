import { givenNumber, id, list, optional, type Read, record, text } from '#shared/lib/reading';

/** Shops found by a map service: POST `/api/admin/places/suggest` */

export const PlaceSuggestion = record({
  placeId: id,
  name: text,
  /** The address for display. The fields below fill in the form for a new shop. */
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
