import { GAME_TYPES } from '#shared/games/game-types';
import {
  flag,
  id,
  list,
  number,
  oneOf,
  optional,
  orNull,
  type Read,
  record,
  text,
} from '#shared/lib/reading';
import { DECK_MODE_IDS } from '#shared/lobby/deck-modes';
import { DraftMode } from '#shared/lobby/draft-modes';
import { MatchmakingState } from '#shared/lobby/matchmaking';
import { RANKED_TIERS } from '#shared/lobby/tiers';
import type { EventsOf } from './events';

/** The quick-match queue. */

const queueType = oneOf(RANKED_TIERS, 'CASUAL');
const draftMode = optional(oneOf(Object.values(DraftMode)));
const deckMode = optional(oneOf(DECK_MODE_IDS));
const opponent = record({ displayName: text, skillRating: number });

export const MatchmakingJoin = record({
  playerId: text,
  displayName: text,
  skillRating: number,
  gameType: oneOf(GAME_TYPES, 'DICE_THRONE'),
  /** "" in games without formats. */
  format: text,
  queueType,
  selectionMode: draftMode,
  /** Slugs of the Dice Throne heroes that the player brings. */
  roster: list(text),
  /** Set in card games. */
  deckMode,
  deckIds: optional(list(text)),
  /** The player wants to confirm a match before it starts. */
  confirmMatch: flag,
});
export type MatchmakingJoin = Read<typeof MatchmakingJoin>;

export const MatchmakingStatus = record({
  status: oneOf(Object.values(MatchmakingState), MatchmakingState.IDLE),
  estimatedWaitSec: orNull(number),
  /** The maximum difference between the players' ratings. */
  skillRatingRange: number,
  queuePosition: number,
  /** A message for the player. */
  notice: optional(text),
});
export type MatchmakingStatus = Read<typeof MatchmakingStatus>;

/** A match that both players have to accept. */
export const ProposedMatch = record({
  matchId: id,
  opponent,
  queueType: oneOf(RANKED_TIERS, 'UNRANKED'),
  selectionMode: draftMode,
  /** The selection mode that both players' preferences allow. */
  resolvedSelectionMode: draftMode,
  deckMode,
  confirmSeconds: optional(number),
});
export type ProposedMatch = Read<typeof ProposedMatch>;

export const MatchFound = record({
  /** The code of the lobby that the service created for the match. */
  lobbyCode: id,
  queueType: oneOf(RANKED_TIERS, 'UNRANKED'),
  deckMode,
  resolvedSelectionMode: draftMode,
  opponent,
});
export type MatchFound = Read<typeof MatchFound>;

/** Answers `matchmaking:join` and `matchmaking:resume`. Without `error` the request succeeded. */
export const QueueAnswer = record({
  error: optional(text),
  code: optional(text),
  /** Whether the search that was running before the connection was lost continues. */
  resumed: optional(flag),
});
export type QueueAnswer = Read<typeof QueueAnswer>;

export const MatchmakingServerEvents = {
  'matchmaking:status': MatchmakingStatus,
  'matchmaking:pending': ProposedMatch,
  'matchmaking:matched': MatchFound,
  'matchmaking:error': record({ message: text }),
};
export type MatchmakingServerEvents = EventsOf<typeof MatchmakingServerEvents>;

export const MatchmakingCommands = {
  'matchmaking:join': MatchmakingJoin,
  'matchmaking:resume': record({}),
  'matchmaking:leave': optional(record({})),
  'matchmaking:accept': record({ matchId: id }),
  'matchmaking:decline': record({ matchId: id }),
};
export type MatchmakingCommands = EventsOf<typeof MatchmakingCommands>;
