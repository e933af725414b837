import { GAME_TYPES } from '#shared/games/game-types';
import {
  anything,
  either,
  flag,
  id,
  list,
  map,
  nothing,
  number,
  oneOf,
  openRecord,
  optional,
  orNull,
  type Read,
  record,
  text,
  withDefault,
} from '#shared/lib/reading';
import { DEFAULT_ROUND_MINUTES, TIMER_MODES } from '#shared/tournament/clock/round-clock';
import {
  BRACKET_KINDS,
  MATCH_STATUSES,
  STAGE_KINDS,
  TOURNAMENT_REACTIONS,
} from '#shared/tournament/live-tournaments';
import type { EventsOf } from './events';
import { ExtraTurnsRule, RoundClock } from './round-clocks';

/**
 * Events and commands on the connection of live tournaments. Times are in milliseconds since the epoch. Records are
 * open, because fields that this client doesn't know have to be kept.
 */

export const LiveTournamentSettings = record({
  gameType: oneOf(GAME_TYPES, 'DICE_THRONE'),
  /** The id of one of the game's formats, or "". */
  tcgFormat: text,
  format: oneOf(BRACKET_KINDS, 'SINGLE_ELIM'),
  maxPlayers: number,
  timerMode: oneOf(TIMER_MODES, 'builtin'),
  roundMinutes: withDefault(number, DEFAULT_ROUND_MINUTES),
  extraTurns: optional(number),
  swissRounds: optional(number),
  topCutSize: optional(number),
});
export type LiveTournamentSettings = Read<typeof LiveTournamentSettings>;

export const LiveParticipant = openRecord({
  playerId: id,
  displayName: text,
  seed: number,
  /** Slugs of the heroes that the player brings. Empty in card games. */
  characterPool: list(text),
  wins: number,
  losses: number,
  isEliminated: flag,
});
export type LiveParticipant = Read<typeof LiveParticipant>;

export const LiveMatch = openRecord({
  id,
  /** The first round is 1. */
  round: number,
  /** The position within the round, starting at 0. */
  matchIndex: number,
  status: oneOf(MATCH_STATUSES, 'PENDING'),
  /** Null until the player is known. */
  player1Id: orNull(text),
  player2Id: orNull(text),
  player1CharacterId: optional(text),
  player2CharacterId: optional(text),
  winnerId: orNull(text),
  /** Only sent to the match's players and the host. */
  roomCode: optional(text),
  /** A result reported by one player that the other hasn't confirmed yet. */
  pendingResult: optional(openRecord({ reportedBy: id, winnerId: id })),
});
export type LiveMatch = Read<typeof LiveMatch>;

export const LiveChatMessage = openRecord({
  id,
  type: oneOf(['chat', 'system', 'shared_content'], 'chat'),
  senderId: text,
  senderName: text,
  /** "master" and "apprentice" are shown as a badge. */
  senderTier: text,
  isHost: flag,
  timestamp: withDefault(either(number, text), 0),
  text,
  /** Set for shared content. */
  contentUrl: optional(text),
});
export type LiveChatMessage = Read<typeof LiveChatMessage>;

export const LiveMatchState = openRecord({
  matchId: id,
  player1Hp: optional(number),
  player2Hp: optional(number),
  player1MaxHp: optional(number),
  player2MaxHp: optional(number),
  player1Name: text,
  player2Name: text,
  turnNumber: number,
  currentPhase: text,
});
export type LiveMatchState = Read<typeof LiveMatchState>;

export const LiveMatchChatMessage = openRecord({ matchId: id, id: text, senderName: text, text });
export type LiveMatchChatMessage = Read<typeof LiveMatchChatMessage>;

export const MatchReadyNotice = openRecord({
  matchId: id,
  round: number,
  opponentName: text,
  /** The opponent's hero; "" in card games. */
  opponentCharacter: text,
});
export type MatchReadyNotice = Read<typeof MatchReadyNotice>;

export const HostPing = openRecord({
  /** Set by services that send a ping again when a host reconnects, so that it isn't shown twice. */
  id: optional(text),
  playerId: text,
  playerName: text,
  matchId: optional(text),
});
export type HostPing = Read<typeof HostPing>;

export const LiveRoundClock = record({
  /** The tournament's code. */
  code: id,
  clock: RoundClock,
  extraTurnsRule: withDefault(ExtraTurnsRule, { kind: 'equal_turns' }),
  /** The service's clock at the time of sending. */
  serverNow: number,
});
export type LiveRoundClock = Read<typeof LiveRoundClock>;

export const LiveTournament = openRecord({
  code: id,
  hostId: text,
  hostName: text,
  /** One of `TOURNAMENT_PHASES`. Other values are shown unchanged. */
  status: text,
  format: oneOf(BRACKET_KINDS, 'SINGLE_ELIM'),
  phase: oneOf(STAGE_KINDS, 'SWISS'),
  currentRound: number,
  swissRounds: optional(number),
  settings: openRecord(LiveTournamentSettings.fields),
  participants: list(LiveParticipant),
  /** The matches of all rounds. */
  bracket: list(LiveMatch),
  activeMatchIds: list(text),
  mutedPlayers: list(text),
  /** Players whose camera the host has hidden from everybody for their current match. */
  cutPlayers: list(text),
  standings: list(anything),
  /** Oldest first. */
  chatMessages: optional(list(LiveChatMessage)),
  /** Match id → live state. */
  matchLiveStates: optional(map(LiveMatchState)),
  roundClock: optional(LiveRoundClock),
});
export type LiveTournament = Read<typeof LiveTournament>;

export const LiveTournamentEvents = {
  'tournament:state': LiveTournament,
  'tournament:clock_state': LiveRoundClock,
  'tournament:created': nothing,
  'tournament:error': record({ code: text, message: text }),
  'tournament:match_ready': MatchReadyNotice,
  'tournament:match_started': record({ matchId: id, roomCode: id }),
  'tournament:match_ended': record({ matchId: id }),
  'tournament:match_live_update': LiveMatchState,
  'tournament:match_chat': LiveMatchChatMessage,
  'tournament:host_pinged': HostPing,
  'tournament:round_complete': nothing,
  'tournament:chat': LiveChatMessage,
  'tournament:cancelled': optional(record({ reason: text })),
  'tournament:vfx': optional(record({ word: text })),
  'tournament:feed_cut': nothing,
  'tournament:kicked': nothing,
};
export type LiveTournamentEvents = EventsOf<typeof LiveTournamentEvents>;

/** The service identifies the sender by the connection; the ids of hosts and players are for other clients. */
const hostCommand = record({ code: id, hostId: text });
const commandOnPlayer = record({ code: id, hostId: text, targetId: id });

export const LiveClockAction = either(
  either(
    record({ type: oneOf(['add']), minutes: number }),
    record({ type: oneOf(['set']), minutes: number }),
  ),
  record({ type: oneOf(['start', 'pause', 'resume', 'reset']) }),
);
export type LiveClockAction = Read<typeof LiveClockAction>;

export const LiveTournamentCommands = {
  'tournament:create': record({ hostId: text, hostName: text, settings: LiveTournamentSettings }),
  'tournament:join': record({ code: id, playerId: text, displayName: text, characterPool: list(text) }),
  /** Sent after a reconnect or a reload. */
  'tournament:rejoin': record({ code: id }),
  'tournament:leave': record({ code: id, playerId: text }),
  'tournament:drop': record({ code: id }),
  'tournament:start': hostCommand,
  'tournament:start_round': hostCommand,
  'tournament:generate_round': hostCommand,
  'tournament:start_top_cut': hostCommand,
  'tournament:approve_match': record({ code: id, playerId: text, matchId: id, characterId: text }),
  'tournament:match_result': record({ code: id, matchId: id, winnerId: id, reportedBy: text }),
  'tournament:confirm_result': record({ code: id, matchId: id, accept: flag }),
  'tournament:override_result': record({ code: id, matchId: id, winnerId: id, hostId: text }),
  'tournament:ping_host': record({ code: id, playerId: text }),
  'tournament:chat': record({ code: id, playerId: text, text }),
  'tournament:share_content': record({ code: id, text, contentUrl: text }),
  'tournament:vfx': record({ code: id, playerId: text, word: oneOf(TOURNAMENT_REACTIONS) }),
  'tournament:kick_player': commandOnPlayer,
  'tournament:mute_player': commandOnPlayer,
  'tournament:unmute_player': commandOnPlayer,
  'tournament:cut_feed': commandOnPlayer,
  'tournament:clock': record({ code: id, action: LiveClockAction }),
  /** Answered with `{ ok: true }` and the clock, or `{ ok: false }`. */
  'tournament:clock_get': record({ code: id }),
};
export type LiveTournamentCommands = EventsOf<typeof LiveTournamentCommands>;
