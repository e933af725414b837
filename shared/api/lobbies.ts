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

/** A lobby room: what its members bring, and what is said and decided in it. */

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
  /** In card games. */
  decks: optional(list(LobbyDeck)),
  /** Sent where the decks themselves aren't. */
  deckCount: optional(number),
});
export type LobbyPlayer = Read<typeof LobbyPlayer>;

const unknownAmong = (known: readonly string[], value: unknown) =>
  isOneOf<unknown>(known, value) ? undefined : value;

/** As the service tells them. Values that this client doesn't know are kept beside the others, to be shown as they are. */
export const ToldSettings = record(
  {
    ...LobbySettings.fields,
    /** What a game is called that this client doesn't know; its `gameType` is read as that of any other game. */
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
  /** In a lobby without a host everybody may change the settings and start the match. */
  hostId: optional(orNull(text)),
  visibility: oneOf(Object.values(LobbyVisibility), LobbyVisibility.PUBLIC),
  /** In the order of their seats. */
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

/** Answers `join_lobby`: the lobby, or why not. */
export const JoinLobbyAnswer = record({
  error: optional(text),
  code: optional(text),
  playerId: optional(text),
  lobby: optional(LobbyState),
});
export type JoinLobbyAnswer = Read<typeof JoinLobbyAnswer>;

/** POST `/api/lobbies`; the service takes the host from the session. */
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
 * GET `/api/lobbies?visibility=public` answers a list of them, with `&available=true` of those that have a free seat,
 * and `/api/lobbies/<code>` a single one.
 */
export const LobbySummary = record({
  code: id,
  title: text,
  hostName: optional(text),
  hostId: optional(text),
  /** Nobody hosts it. */
  isHostless: optional(flag),
  /** Games that this client doesn't know are listed too. */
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
  /** A match has its room, whichever way led there. */
  'game:ready': record({ roomCode: id }),
  'draft:starting': record({ lobbyCode: id }),
};
export type LobbyServerEvents = EventsOf<typeof LobbyServerEvents>;

/** The service knows who speaks by the connection; names and ids are there for other surfaces. */
export const LobbyCommands = {
  join_lobby: record({ code: id, playerName: text, playerId: orNull(text) }),
  leave_lobby: optional(record({})),
  player_ready: record({ ready: flag }),
  /** What has changed, and nothing else. */
  lobby_settings_update: record({
    ...LobbySettings.fields,
    visibility: optional(oneOf(Object.values(LobbyVisibility))),
  }),
  'lobby:set_decks': record({ deckIds: list(id) }),
  chat_message: record({ text }),
  /** Heroes by player id, "" where the service draws one. */
  start_game: record({ characterIds: map(text) }),
};
export type LobbyCommands = EventsOf<typeof LobbyCommands>;
