import type { GameLogEvent } from '#shared/api/game-events';
import type { PlayerRecord } from '#shared/api/players';
import type { GameType } from '#shared/games/game-types';
import type { ProfileSurface } from '#shared/stats/surface-stats';
import type { WinLossCounts } from '#shared/stats/win-rate';

/** What players do in a match of Dice Throne, as far as the service counts it. */
export const COMBAT_FIGURES = [
  'turns',
  'damageDealt',
  'damageReceived',
  'undefendableDamage',
  'collateralDamage',
  'healed',
  'abilities',
  'ultimates',
  'statusEffects',
  'cardsPlayed',
  'cardsSold',
  'rerolls',
] as const;

export type Combat = Record<(typeof COMBAT_FIGURES)[number], number>;

export type MatchResult = 'WIN' | 'LOSS' | 'DRAW';

export interface PlayedDeck {
  name: string;
  /** Keys of the game's colour identities. */
  identity: readonly string[];
}

export interface PlayedSeat {
  player: PlayerRecord;
  /** Players with the same key are allies. */
  team?: string;
  /** Null as long as the match counts for nobody. */
  result: MatchResult | null;
  /** The slug of the hero, or of the faction; null in card games. */
  pick: string | null;
  deck: PlayedDeck | null;
  finalHealth: number | null;
  /** Null for what was reported from a real table: that says who won, not how. */
  combat: Combat | null;
}

/** A match that players sat down to. Instants are in milliseconds since the epoch. */
export interface PlayedMatch {
  readonly id: string;
  readonly gameType: GameType;
  /** At a real table, "throne_room" stands for tournaments and "casual" for everything else. */
  readonly surface: ProfileSurface;
  /** Moves the ratings of its players. What was played in person outside tournaments has to be confirmed for that. */
  readonly isRanked: boolean;
  /** Played just for fun: no figure counts it, whoever won. */
  readonly isCasual?: boolean;
  readonly mode: string;
  readonly formatId: string | null;
  /** Heroes that were banned in its draft; null without a draft. */
  readonly bans: readonly string[] | null;
  /** Heroes that players could have chosen there: one of them for each player who has brought it. */
  readonly brought: readonly string[];
  tournament: PastTournament | null;
  readonly startedAt: number;
  /** Null while it is being played. */
  endedAt: number | null;
  seats: readonly PlayedSeat[];
  /** What happened, in matches that were played here. */
  readonly events?: readonly GameLogEvent[];
}

export interface PastTournament {
  readonly id: string;
  readonly name: string;
  readonly isOnline: boolean;
  readonly isUnrated: boolean;
  /** How it ended, or null while it goes on. Unless this is told, the one who has won most has won. */
  outcome?(): TournamentOutcome | null;
}

export interface TournamentOutcome {
  /** 1 for the winner. Guests have a place, but no record here. */
  readonly places: ReadonlyMap<PlayerRecord, number>;
  readonly playersCount: number;
  /** What each has won and lost there, where that is more than their matches tell: a bye of a Swiss round is a win. */
  readonly records?: ReadonlyMap<PlayerRecord, Pick<WinLossCounts, 'wins' | 'losses'>>;
}

/** One player's part in a match that counts. */
export interface Play {
  readonly match: PlayedMatch;
  readonly seat: PlayedSeat;
}

/** Whether the match counts on the boards of real tables. */
export const isInPerson = ({ surface, isRanked }: PlayedMatch): boolean =>
  surface === 'throne_room' || (surface === 'casual' && isRanked);

/** ISO time; null while it is being played. */
export const endOf = ({ endedAt }: PlayedMatch): string | null =>
  endedAt === null ? null : new Date(endedAt).toISOString();
