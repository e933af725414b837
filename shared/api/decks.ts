import { GAME_TYPES } from '#shared/games/game-types';
import {
  date,
  flag,
  id,
  list,
  map,
  number,
  oneOf,
  optional,
  orNull,
  type Read,
  record,
  text,
} from '#shared/lib/reading';

/** Players' decks of card games: `/api/decks`. */

export const Deck = record({
  id,
  gameType: oneOf(GAME_TYPES),
  name: text,
  description: optional(text),
  /** Keys of the game's colour identities. */
  identity: list(text),
  /** Null for a deck that fits every format. */
  formatId: orNull(text),
  /** The card that defines the start value, in games that have one. */
  anchorCardId: optional(orNull(text)),
  anchorName: optional(orNull(text)),
  startValue: optional(orNull(number)),
  /** ISO time. */
  updatedAt: date,
});
export type Deck = Read<typeof Deck>;

/** GET `/api/decks?playerId=<id>` */
export const DeckList = record({
  decks: list(Deck),
  /** The number of decks for each game type. */
  counts: map(number),
  /** The player's decks are hidden from the viewer. */
  private: flag,
});
export type DeckList = Read<typeof DeckList>;

/** POST `/api/decks`. PATCH `/api/decks/<id>` takes a subset. Both return the saved deck. */
export interface DeckRequest {
  gameType: string;
  name: string;
  identity: string[];
  formatId: string | null;
  description: string | null;
  anchorCardId?: string | null;
}
