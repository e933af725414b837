import { isGameType } from '#shared/games/game-types';
import {
  filledText,
  flag,
  id,
  idOrNone,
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
import { isOneOf } from '#shared/lib/records';
import { DECK_MODE_IDS } from '#shared/lobby/deck-modes';
import { DraftMode } from '#shared/lobby/draft-modes';
import { LobbySettings, LobbyVisibility, MATCH_LENGTHS } from '#shared/lobby/lobby-settings';
import type { EventsOf } from './events';

/** A lobby room: its members, their items, the settings and the chat. */

export const LobbyDeck = record({
  id: idOrNone,
  name: text,
  /** Keys of the game's colour identities. */
  identity: list(text),
});
export type LobbyDeck = Read<typeof LobbyDeck>;

export const LobbyPlayer = record({
  id,
  displayName: text,
  isHost: flag,
  isReady: flag,
  /** Set in card games. */
  decks: optional(list(LobbyDeck)),
  /** Sent instead of `decks` where the decks are hidden. */
  deckCount: optional(number),
});
export type LobbyPlayer = Read<typeof LobbyPlayer>;

const unknownAmong = (known: readonly string[], value: unknown) =>
  isOneOf<unknown>(known, value) ? undefined : value;

/** The settings as received. Unknown values are kept in the `other…` fields, so that they can be shown unchanged. */
export const ToldSettings = record(
  {
    ...LobbySettings.fields,
    /** The original name of an unknown game, whose `gameType` is read as "OTHER". */
    otherGame: optional(filledText),
    otherSelectionMode: optional(filledText),
    otherMatchLength: optional(filledText),
    otherDeckMode: optional(filledText),
  },
  (settings) => ({
    ...settings,
    otherGame: isGameType(settings.gameType) ? undefined : settings.gameType,
    otherSelectionMode: unknownAmong(Object.values(DraftMode), settings.selectionMode),
    otherMatchLength: unknownAmong(MATCH_LENGTHS, settings.matchLength),
    otherDeckMode: unknownAmong(DECK_MODE_IDS, settings.deckMode),
  }),
);
export type ToldSettings = Read<typeof ToldSettings>;

export const LobbyState = record({
  code: idOrNone,
  title: text,
  /** If a lobby has no host, every member may change the settings and start the match. */
  hostId: optional(orNull(text)),
  visibility: oneOf(Object.values(LobbyVisibility), LobbyVisibility.PUBLIC),
  /** In seating order. */
  players: list(LobbyPlayer),
  settings: ToldSettings,
});
export type LobbyState = Read<typeof LobbyState>;

export const LobbyMessage = record({
  id: optional(text),
  /** A display name. */
  sender: text,
  senderId: optional(text),
  text,
  isSystem: optional(flag),
});
export type LobbyMessage = Read<typeof LobbyMessage>;

/** Answers `join_lobby`: the lobby, or the reason for the refusal. */
export const JoinLobbyAnswer = record({
  error: optional(text),
  code: optional(text),
  playerId: optional(text),
  lobby: optional(LobbyState),
});
export type JoinLobbyAnswer = Read<typeof JoinLobbyAnswer>;

/** POST `/api/lobbies`. The service identifies the host by the session. */
export interface CreateLobbyRequest {
  hostName: string;
  playerId: string;
  title: string;
  settings: LobbySettings;
  visibility: LobbyVisibility;
  hostless: boolean;
}

export const CreateLobbyAnswer = record({ code: id, playerId: optional(text), hostId: optional(text) });
export type CreateLobbyAnswer = Read<typeof CreateLobbyAnswer>;

/**
 * GET `/api/lobbies?visibility=public` returns a list of these, with `&available=true` only lobbies with a free seat.
 * GET `/api/lobbies/<code>` returns one.
 */
export const LobbySummary = record({
  code: id,
  title: text,
  hostName: optional(text),
  hostId: optional(text),
  /** The lobby has no host. */
  isHostless: optional(flag),
  /** Lobbies of unknown games are listed as well. */
  gameType: text,
  mode: text,
  tier: optional(text),
  settings: ToldSettings,
  playerCount: number,
  maxPlayers: number,
  /** In milliseconds since the epoch. */
  createdAt: number,
});
export type LobbySummary = Read<typeof LobbySummary>;

/** GET `/api/lobbies/counts` */
export const LobbyCounts = record({ activeGames: optional(number) });
export type LobbyCounts = Read<typeof LobbyCounts>;

export const LobbyServerEvents = {
  lobby_state_update: LobbyState,
  chat_message: LobbyMessage,
  chat_error: record({ error: text }),
  'lobby:error': record({ message: text }),
  /** The room of the match is open. Sent for every match, however it was arranged. */
  'game:ready': record({ roomCode: id }),
  'draft:starting': record({ lobbyCode: id }),
};
export type LobbyServerEvents = EventsOf<typeof LobbyServerEvents>;

/** The service identifies the sender by the connection; names and ids are for other clients. */
export const LobbyCommands = {
  join_lobby: record({ code: id, playerName: text, playerId: orNull(text) }),
  leave_lobby: optional(record({})),
  player_ready: record({ ready: flag }),
  /** The changed fields only. */
  lobby_settings_update: record({
    ...LobbySettings.fields,
    visibility: optional(oneOf(Object.values(LobbyVisibility))),
  }),
  'lobby:set_decks': record({ deckIds: list(id) }),
  chat_message: record({ text }),
  /** Player id → hero slug; "" if the service picks one at random. */
  start_game: record({ characterIds: map(text) }),
};
export type LobbyCommands = EventsOf<typeof LobbyCommands>;
