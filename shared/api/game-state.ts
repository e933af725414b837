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

/** A game room as the service keeps it. Instants are in milliseconds since the epoch. */

export const StatusEffect = record({ definitionId: text, name: text, stacks: number });
export type StatusEffect = Read<typeof StatusEffect>;

/** What a card game shows of a player's deck. */
export const TableDeck = record({
  name: text,
  /** Keys of the game's colour identities. */
  identity: list(text),
  /** The card that the start value comes from. */
  anchorName: optional(text),
});
export type TableDeck = Read<typeof TableDeck>;

export const GamePlayer = record({
  id,
  displayName: text,
  /** A Dice Throne hero's slug, "" or missing until one is chosen. */
  characterId: optional(text),
  /** Life in card games. */
  health: number,
  maxHealth: number,
  cp: number,
  /** Players with the same key are allies. */
  team: optional(filledText),
  isEliminated: flag,
  isConnected: flag,
  /** Was banned from the service: nobody sees or hears them any more. */
  isBanned: optional(flag),
  statusEffects: list(StatusEffect),
  deck: optional(TableDeck),
});
export type GamePlayer = Read<typeof GamePlayer>;

/** "counter" is damage that the defender returns. */
export const LOGGED_DAMAGE_TYPES = [...Object.values(DamageType), 'counter'] as const;
export type LoggedDamageType = (typeof LOGGED_DAMAGE_TYPES)[number];

export type HealthChangeType = 'damage' | 'heal' | 'cp_gain' | 'card_draw';

export const HealthChange = record({
  id: text,
  /** A `HealthChangeType`, or what a newer service adds to them. */
  type: filledText,
  targetId: text,
  targetName: text,
  changedBy: text,
  changedByName: text,
  amount: number,
  /** A `LoggedDamageType`, or what a newer service adds to them. Missing for "normal". */
  damageType: optional(filledText),
  /** Combat points when those were gained. */
  healthBefore: number,
  healthAfter: number,
  turnNumber: number,
  timestamp: number,
});
export type HealthChange = Read<typeof HealthChange>;

/** How long players have to get ready, once all of them have come. */
export const PREGAME_SETUP_SECONDS = 30;

export const PregameState = record({
  phase: oneOf(['setup', 'announcement', 'complete'], 'setup'),
  playersReady: list(text),
  /** When missing, who is ready has confirmed the camera too. */
  cameraConfirmed: optional(list(text)),
  joined: optional(list(text)),
  /** When missing, nobody knows whether players are still awaited. */
  countdownStarted: optional(flag),
  /** In seconds. */
  setupTimeRemaining: number,
});
export type PregameState = Read<typeof PregameState>;

/** Integers by tracker key, by player id. */
export const GameTrackers = map(map(number));
export type GameTrackers = Read<typeof GameTrackers>;

/** Who goes first, as a draft has settled it or players of a card game throw for it. */
export const RolloffState = record({
  /** A first-player method, or `SETTLED_IN_DRAFT`. */
  method: text,
  /** The winner chooses to play or draw first. */
  winnerChooses: flag,
  /** Who has submitted. */
  submissions: list(text),
  result: orNull(record({ winnerId: text })),
});
export type RolloffState = Read<typeof RolloffState>;

/** Rooms that name no game play Dice Throne. One that came after this version is played as any other card game. */
const gameOfRoom = (named: unknown): GameType => {
  if (named === undefined || named === null) return 'DICE_THRONE';
  return isGameType(named) ? named : 'OTHER';
};

export const GameState = record({
  roomCode: id,
  /** The stored game's. Safety captures and reports wait for it. */
  dbGameId: optional(text),
  id: optional(text),
  gameType: madeBy(gameOfRoom),
  format: optional(text),
  mode: oneOf(Object.values(TeamMode), TeamMode.DUEL),
  ranked: optional(flag),
  tier: optional(orNull(text)),
  /** How Dice Throne heroes were chosen. */
  style: optional(orNull(text)),
  /** "tournament" for a match of one. */
  source: optional(orNull(text)),
  tournamentRound: optional(orNull(number)),
  matchLength: optional(text),
  startingHealth: optional(orNull(number)),
  timerEnabled: optional(orNull(flag)),
  /** Seconds in Dice Throne, minutes in other games. */
  timerDuration: optional(orNull(number)),
  /** "cv" when a camera reads the dice, or "manual". */
  diceInputMethod: optional(orNull(text)),
  /** In the order of their seats. */
  players: list(GamePlayer),
  activePlayerIndex: number,
  turnNumber: number,
  /** A `TurnPhase`, or "" where a game has none. */
  currentPhase: text,
  /** A host without a seat only watches. */
  hostId: text,
  /** Who may use the production controls, beside the host. */
  announcerIds: list(text),
  isFinished: flag,
  winnerId: orNull(text),
  /** "unconfirmed" when no result was recorded. */
  resultStatus: optional(text),
  /** More has come of the result since, so that no host can take it back. */
  isFinal: optional(flag),
  /** Oldest first. */
  healthChangeLog: list(HealthChange),
  /** Players whose camera checklist isn't confirmed. */
  cameraUnconfirmed: list(text),
  pregame: optional(PregameState),
  trackers: optional(GameTrackers),
  /** When it is missing, what is known of the roll-off stays; null clears it. */
  rolloff: optional(orNull(RolloffState)),
});
export type GameState = Read<typeof GameState>;
