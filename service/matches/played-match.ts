import type { GameLogEvent } from '#shared/api/game-events';
import type { PlayerRecord } from '#shared/api/players';
import type { GameType } from '#shared/games/game-types';
import type { ProfileSurface } from '#shared/stats/surface-stats';
import type { WinLossCounts } from '#shared/stats/win-rate';

/** The figures that the service counts for each player in a game with heroes. */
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
  /** Keys of the game's colours or other deck identities. */
  identity: readonly string[];
}

export interface PlayedSeat {
  player: PlayerRecord;
  /** Players with the same key are allies. */
  team?: string;
  /** Null while the match is running, or when it ended without a result. */
  result: MatchResult | null;
  /** The slug of the hero or faction; null in card games. */
  pick: string | null;
  deck: PlayedDeck | null;
  finalHealth: number | null;
  /** Null for matches reported from a physical table, where only the result is known. */
  combat: Combat | null;
}

/** A match, running or finished. Times are in milliseconds since the epoch. */
export interface PlayedMatch {
  readonly id: string;
  readonly gameType: GameType;
  /** For matches in person, "throne_room" means a tournament and "casual" everything else. */
  readonly surface: ProfileSurface;
  /** True if the match can change ratings. A match in person outside tournaments must be confirmed for that. */
  readonly isRanked: boolean;
  /** Played just for fun: counts in no statistics. */
  readonly isCasual?: boolean;
  readonly mode: string;
  readonly formatId: string | null;
  /** Slugs of the heroes that were banned in the draft; null without a draft. */
  readonly bans: readonly string[] | null;
  /** Slugs of the heroes that were available in the draft, once for each player who brought them. */
  readonly brought: readonly string[];
  tournament: PastTournament | null;
  readonly startedAt: number;
  /** Null while the match is running. */
  endedAt: number | null;
  seats: readonly PlayedSeat[];
  /** The event log; undefined for matches that weren't played online here. */
  readonly events?: readonly GameLogEvent[];
}

export interface PastTournament {
  readonly id: string;
  readonly name: string;
  readonly isOnline: boolean;
  readonly isUnrated: boolean;
  /**
   * Returns the final ranking, or null while the tournament is running. Without this function players are ranked by
   * their wins.
   */
  outcome?(): TournamentOutcome | null;
}

export interface TournamentOutcome {
  /** Player → place, 1 for the winner. Guests without an account take a place, but have no entry. */
  readonly places: ReadonlyMap<PlayerRecord, number>;
  readonly playersCount: number;
  /** Wins and losses, where the matches alone don't tell them: a bye in a Swiss round is a win. */
  readonly records?: ReadonlyMap<PlayerRecord, Pick<WinLossCounts, 'wins' | 'losses'>>;
}

/** One player's part in a match that counts. */
export interface Play {
  readonly match: PlayedMatch;
  readonly seat: PlayedSeat;
}

/** True if the match counts on the in-person leaderboards. */
export const isInPerson = ({ surface, isRanked }: PlayedMatch): boolean =>
  surface === 'throne_room' || (surface === 'casual' && isRanked);

/** The end as an ISO date-time; null while the match is running. */
export const endOf = ({ endedAt }: PlayedMatch): string | null =>
  endedAt === null ? null : new Date(endedAt).toISOString();
