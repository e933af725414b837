import {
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
import { DraftMode } from '#shared/lobby/draft-modes';
import { DRAFT_PHASES } from '#shared/lobby/draft-phases';
import type { EventsOf } from './events';

/**
 * The draft between a full lobby and its match. Players choose items: heroes, identified by slug, or decks, identified
 * by id. In the events both are called `characterId`.
 */

export const DraftRoll = record({ playerId: id, roll: number });
export type DraftRoll = Read<typeof DraftRoll>;

export const DraftPlayer = record({
  id,
  displayName: text,
  /** The items that the player brought to the draft. */
  roster: list(text),
  /** Slugs of the heroes that the player owns. */
  collection: list(text),
  /** In a random draft, the heroes to choose from. */
  offers: optional(list(text)),
  /** The item of this player's roster that the opponent banned. */
  bannedCharacterId: orNull(text),
  pickedCharacterId: orNull(text),
  confirmed: flag,
  /** In a blind draft, all that is revealed about the opponent's pick. */
  hasPicked: optional(flag),
});
export type DraftPlayer = Read<typeof DraftPlayer>;

export const DraftState = record({
  phase: oneOf(DRAFT_PHASES, 'WAITING'),
  selectionMode: oneOf(Object.values(DraftMode), DraftMode.DRAFT),
  /** "deck" in a draft of decks. */
  itemKind: optional(text),
  players: list(DraftPlayer),
  /** The player who bans next. */
  banFirstPlayerId: orNull(text),
  orderChoicePlayerId: orNull(text),
  pickOrder: list(text),
  currentPickerIndex: number,
  bannedCharacterIds: list(text),
  banRollResults: list(DraftRoll),
  orderRollResults: list(DraftRoll),
  /** The phase's deadline in milliseconds since the epoch. */
  timerEndsAt: orNull(number),
  /** Deck id → deck. */
  decks: map(record({ name: text, identity: list(text) })),
});
export type DraftState = Read<typeof DraftState>;

export const DraftServerEvents = {
  draft_state_update: DraftState,
  'draft:error': record({ message: text, code: optional(text) }),
};
export type DraftServerEvents = EventsOf<typeof DraftServerEvents>;

const draft = { lobbyCode: id };
/** The service identifies the player by the connection; `playerId` is for other clients. */
const move = { ...draft, playerId: orNull(text) };

export const DraftCommands = {
  'draft:start': record(draft),
  'draft:join': record(draft),
  'draft:roster_select': record({ ...move, characterId: id }),
  'draft:ban': record({ ...move, characterId: id }),
  /** "first" picks and plays first, "second" picks after seeing the opponent's pick. */
  'draft:order_choice': record({ ...move, choice: oneOf(['first', 'second']) }),
  'draft:pick': record({ ...move, characterId: id }),
  'draft:confirm': record(move),
  'draft:skip_reveal': record(draft),
};
export type DraftCommands = EventsOf<typeof DraftCommands>;
