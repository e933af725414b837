import type { TimerMode } from '#shared/tournament/clock/round-clock';

/** The formats that organisers start from. "custom" leaves every field to them. */
export const FORMAT_PRESET_IDS = [
  'b3b1_ranked',
  'teams_2v2',
  'groups_topcut',
  'lockout',
  'lockout_national',
  'bring4_play4',
  'b3b1_bo3_league',
  'single_hero',
  'qualifier_elim',
  'mythic_lockout',
  'custom',
] as const;
export type FormatPresetId = (typeof FORMAT_PRESET_IDS)[number];

export const STRUCTURES = ['swiss', 'single_elim', 'swiss_topcut', 'groups_topcut'] as const;
export type Structure = (typeof STRUCTURES)[number];

export const SEEDINGS = ['random', 'registration'] as const;
export type Seeding = (typeof SEEDINGS)[number];

export const PICK_REVEALS = ['sequential', 'hidden'] as const;
/** Picks are seen as they are made, or both players choose blind and see both choices together. */
export type PickReveal = (typeof PICK_REVEALS)[number];

export const TIEBREAKERS = ['h2h', 'median_buchholz', 'buchholz', 'health_diff', 'wins'] as const;
export type Tiebreaker = (typeof TIEBREAKERS)[number];

export const DEFAULT_TIEBREAKERS: readonly Tiebreaker[] = ['h2h', 'median_buchholz', 'health_diff'];
/** How ties were broken before organisers could choose. */
export const LEGACY_TIEBREAKERS: readonly Tiebreaker[] = ['median_buchholz', 'buchholz', 'wins'];

interface HeroRuleBounds {
  bring: { min: number; max: number };
  /** "some" is at least one, and one less than are brought at most. */
  ban: 'none' | 'some';
}

const ROSTER = { min: 2, max: 8 };

/** How heroes are brought and chosen, with how many of them a player brings and bans. */
export const HERO_RULES = {
  /** One hero for the whole event. */
  single: { bring: { min: 1, max: 1 }, ban: 'none' },
  /** Players ban from each other's roster before they pick from their own. */
  bring_ban: { bring: ROSTER, ban: 'some' },
  /** A hero that won is locked until all of the roster are. */
  lockout: { bring: ROSTER, ban: 'none' },
  /** Every hero is played once before any is played again. */
  play_all: { bring: ROSTER, ban: 'none' },
  /** Players choose outside the system. */
  open: { bring: { min: 0, max: 0 }, ban: 'none' },
} as const satisfies Record<string, HeroRuleBounds>;
export type HeroRule = keyof typeof HERO_RULES;

/** How many go on to the elimination stage: a number of players, or a share of them. */
export type TopCut = { size: number; percent?: undefined } | { percent: number; size?: undefined };

/** The format of a tournament, which its pairings, matches and standings follow. */
export interface FormatConfigV2 {
  version: 2;
  preset: FormatPresetId;
  name: string;
  rules?: string;
  structure: Structure;
  swissRounds: 'auto' | number;
  topCut?: TopCut;
  groupSize?: number;
  seeding: Seeding;
  teamSize: 1 | 2;
  heroRule: HeroRule;
  /** Heroes on each player's roster. */
  bring: number;
  /** Heroes that each player bans from the opponent's roster. */
  ban: number;
  pickReveal: PickReveal;
  gamesPerMatch: 1 | 3;
  /** A hero that won a game of the match can't be chosen again by its player in that match. */
  bo3DistinctWinners: boolean;
  roundMinutes: number;
  timerMode?: TimerMode;
  /** Turns or rounds that are still played once time is called. */
  extraTurns?: number;
  /** Takes the place of `gamesPerMatch` in the elimination stage. */
  topCutGamesPerMatch?: 1 | 3;
  /** What breaks ties on match points, the first that tells players apart first. */
  tiebreakers: Tiebreaker[];
  /** Only records of the first version carry the flags below, so that their tournaments end as they began. */
  legacySkipFirstPlayer?: boolean;
  legacyBanOrder?: boolean;
  legacyLockReset?: 'round5';
}
