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
 * The draft between a full lobby and its match. What players choose from are items: heroes by their slugs, or decks
 * by their ids. The events carry both as `characterId`.
 */

export const DraftRoll = record({ playerId: id, roll: number });
export type DraftRoll = Read<typeof DraftRoll>;

export const DraftPlayer = record({
  id,
  displayName: text,
  /** What the player brought. */
  roster: list(text),
  /** The heroes that the player owns. */
  collection: list(text),
  /** Heroes to choose one from in a random draft. */
  offers: optional(list(text)),
  /** Out of this player's own roster, by the opponent. */
  bannedCharacterId: orNull(text),
  pickedCharacterId: orNull(text),
  confirmed: flag,
  /** All that a blind draft tells of the opponent's pick. */
  hasPicked: optional(flag),
});
export type DraftPlayer = Read<typeof DraftPlayer>;

export const DraftState = record({
  phase: oneOf(DRAFT_PHASES, 'WAITING'),
  selectionMode: oneOf(Object.values(DraftMode), DraftMode.DRAFT),
  /** "deck" in a draft of decks. */
  itemKind: optional(text),
  players: list(DraftPlayer),
  /** Whose ban is due. */
  banFirstPlayerId: orNull(text),
  orderChoicePlayerId: orNull(text),
  pickOrder: list(text),
  currentPickerIndex: number,
  bannedCharacterIds: list(text),
  banRollResults: list(DraftRoll),
  orderRollResults: list(DraftRoll),
  /** The phase's deadline in milliseconds since the epoch. */
  timerEndsAt: orNull(number),
  /** By deck id. */
  decks: map(record({ name: text, identity: list(text) })),
});
export type DraftState = Read<typeof DraftState>;

export const DraftServerEvents = {
  draft_state_update: DraftState,
  'draft:error': record({ message: text, code: optional(text) }),
};
export type DraftServerEvents = EventsOf<typeof DraftServerEvents>;

const draft = { lobbyCode: id };
/** The service knows who moves by the connection. */
const move = { ...draft, playerId: orNull(text) };

export const DraftCommands = {
  'draft:start': record(draft),
  'draft:join': record(draft),
  'draft:roster_select': record({ ...move, characterId: id }),
  'draft:ban': record({ ...move, characterId: id }),
  /** "first" picks and plays first; "second" answers the other's pick. */
  'draft:order_choice': record({ ...move, choice: oneOf(['first', 'second']) }),
  'draft:pick': record({ ...move, characterId: id }),
  'draft:confirm': record(move),
  'draft:skip_reveal': record(draft),
};
export type DraftCommands = EventsOf<typeof DraftCommands>;
