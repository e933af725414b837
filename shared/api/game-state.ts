import { DamageType } from '#shared/dice-throne/damage-types';
import { type GameType, isGameType } from '#shared/games/game-types';
import {
  filledText,
  flag,
  id,
  list,
  madeBy,
  map,
  number,
  oneOf,
  optional,
  orNull,
  type Read,
  record,
  text,
} from '#shared/lib/reading';
import { TeamMode } from '#shared/lobby/team-modes';

/** The state of a game room, as the service sends it. Times are in milliseconds since the epoch. */

export const StatusEffect = record({ definitionId: text, name: text, stacks: number });
export type StatusEffect = Read<typeof StatusEffect>;

/** The part of a player's deck that card games show at the table. */
export const TableDeck = record({
  name: text,
  /** Keys of the game's colour identities. */
  identity: list(text),
  /** The card that defines the start value. */
  anchorName: optional(text),
});
export type TableDeck = Read<typeof TableDeck>;

export const GamePlayer = record({
  id,
  displayName: text,
  /** The hero's slug in Dice Throne; "" or missing until one is chosen. */
  characterId: optional(text),
  /** Life points in card games. */
  health: number,
  maxHealth: number,
  cp: number,
  /** Players with the same value are allies. */
  team: optional(filledText),
  isEliminated: flag,
  isConnected: flag,
  /** The player was banned from the service. The others' video and audio connections to them are closed. */
  isBanned: optional(flag),
  statusEffects: list(StatusEffect),
  deck: optional(TableDeck),
});
export type GamePlayer = Read<typeof GamePlayer>;

/** "counter" is damage that the defender deals back. */
export const LOGGED_DAMAGE_TYPES = [...Object.values(DamageType), 'counter'] as const;
export type LoggedDamageType = (typeof LOGGED_DAMAGE_TYPES)[number];

export type HealthChangeType = 'damage' | 'heal' | 'cp_gain' | 'card_draw';

export const HealthChange = record({
  id: text,
  /** A `HealthChangeType`, or a value added later. */
  type: filledText,
  targetId: text,
  targetName: text,
  changedBy: text,
  changedByName: text,
  amount: number,
  /** A `LoggedDamageType`, or a value added later. Missing means "normal". */
  damageType: optional(filledText),
  /** If combat points were gained, `healthBefore` and `healthAfter` hold those. */
  healthBefore: number,
  healthAfter: number,
  turnNumber: number,
  timestamp: number,
});
export type HealthChange = Read<typeof HealthChange>;

/** Seconds that players have to get ready, counted from when the last one joined. */
export const PREGAME_SETUP_SECONDS = 30;

export const PregameState = record({
  phase: oneOf(['setup', 'announcement', 'complete'], 'setup'),
  playersReady: list(text),
  /** If it is missing, ready players count as having confirmed their camera. */
  cameraConfirmed: optional(list(text)),
  joined: optional(list(text)),
  /** If it is missing, it is unknown whether players are still expected. */
  countdownStarted: optional(flag),
  /** In seconds. */
  setupTimeRemaining: number,
});
export type PregameState = Read<typeof PregameState>;

/** Player id → tracker key → integer. */
export const GameTrackers = map(map(number));
export type GameTrackers = Read<typeof GameTrackers>;

/** Who goes first. Card games roll for it at the table; in Dice Throne the draft may have decided it. */
export const RolloffState = record({
  /** A first-player method, or `SETTLED_IN_DRAFT`. */
  method: text,
  /** The winner chooses whether to play or draw first. */
  winnerChooses: flag,
  /** Ids of the players who have submitted their roll. */
  submissions: list(text),
  result: orNull(record({ winnerId: text })),
});
export type RolloffState = Read<typeof RolloffState>;

/**
 * Rooms without a game type play Dice Throne. A game type that this version doesn't know is played with the general
 * card game table.
 */
const gameOfRoom = (named: unknown): GameType => {
  if (named === undefined || named === null) return 'DICE_THRONE';
  return isGameType(named) ? named : 'OTHER';
};

export const GameState = record({
  roomCode: id,
  /** The id of the stored match. Safety captures and reports need it. */
  dbGameId: optional(text),
  id: optional(text),
  gameType: madeBy(gameOfRoom),
  format: optional(text),
  mode: oneOf(Object.values(TeamMode), TeamMode.DUEL),
  ranked: optional(flag),
  tier: optional(orNull(text)),
  /** How Dice Throne heroes were chosen. */
  style: optional(orNull(text)),
  /** "tournament" for a tournament match. */
  source: optional(orNull(text)),
  tournamentRound: optional(orNull(number)),
  matchLength: optional(text),
  startingHealth: optional(orNull(number)),
  timerEnabled: optional(orNull(flag)),
  /** In seconds for Dice Throne, in minutes for other games. */
  timerDuration: optional(orNull(number)),
  /** "cv" when a camera reads the dice, or "manual". */
  diceInputMethod: optional(orNull(text)),
  /** In seating order. */
  players: list(GamePlayer),
  activePlayerIndex: number,
  turnNumber: number,
  /** A `TurnPhase`, or "" in games without phases. */
  currentPhase: text,
  /** The host may have no seat and only watch. */
  hostId: text,
  /** Besides the host, these players may use the production controls. */
  announcerIds: list(text),
  isFinished: flag,
  winnerId: orNull(text),
  /** "unconfirmed" when no result was recorded. */
  resultStatus: optional(text),
  /** The result can no longer be undone, because something else already depends on it. */
  isFinal: optional(flag),
  /** Oldest first. */
  healthChangeLog: list(HealthChange),
  /** Ids of players who haven't confirmed their camera checklist. */
  cameraUnconfirmed: list(text),
  pregame: optional(PregameState),
  trackers: optional(GameTrackers),
  /** If it is missing, the previous value stays; null clears it. */
  rolloff: optional(orNull(RolloffState)),
});
export type GameState = Read<typeof GameState>;
