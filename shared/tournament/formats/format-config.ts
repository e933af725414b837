import type { TimerMode } from '#shared/tournament/clock/round-clock';

/** The presets that organizers start from. "custom" presets nothing. */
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
/** Picks are visible at once ("sequential"), or revealed together after both players have chosen ("hidden"). */
export type PickReveal = (typeof PICK_REVEALS)[number];

export const TIEBREAKERS = ['h2h', 'median_buchholz', 'buchholz', 'health_diff', 'wins'] as const;
export type Tiebreaker = (typeof TIEBREAKERS)[number];

export const DEFAULT_TIEBREAKERS: readonly Tiebreaker[] = ['h2h', 'median_buchholz', 'health_diff'];
/** The tiebreakers of tournaments from before they could be configured. */
export const LEGACY_TIEBREAKERS: readonly Tiebreaker[] = ['median_buchholz', 'buchholz', 'wins'];

interface HeroRuleBounds {
  bring: { min: number; max: number };
  /** "some" means at least one and fewer than the number of heroes brought. */
  ban: 'none' | 'some';
}

const ROSTER = { min: 2, max: 8 };

/** The rules for choosing heroes, with how many each player brings and bans. */
export const HERO_RULES = {
  /** One hero for the whole tournament. */
  single: { bring: { min: 1, max: 1 }, ban: 'none' },
  /** Each player bans heroes from the opponent's roster, then picks from their own. */
  bring_ban: { bring: ROSTER, ban: 'some' },
  /** A hero that has won is locked until the whole roster is locked. */
  lockout: { bring: ROSTER, ban: 'none' },
  /** Each hero of the roster must be played once before any is played again. */
  play_all: { bring: ROSTER, ban: 'none' },
  /** Players choose outside the system. */
  open: { bring: { min: 0, max: 0 }, ban: 'none' },
} as const satisfies Record<string, HeroRuleBounds>;
export type HeroRule = keyof typeof HERO_RULES;

/** The size of the elimination stage, as a number of players or a percentage. */
export type TopCut = { size: number; percent?: undefined } | { percent: number; size?: undefined };

/** The format of a tournament. It determines pairings, matches and standings. */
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
  /** The number of heroes in each player's roster. */
  bring: number;
  /** The number of heroes that each player bans from the opponent's roster. */
  ban: number;
  pickReveal: PickReveal;
  gamesPerMatch: 1 | 3;
  /** True if a player can't win twice with the same hero in a match. */
  bo3DistinctWinners: boolean;
  roundMinutes: number;
  timerMode?: TimerMode;
  /** The number of turns or rounds that are still played after time is up. */
  extraTurns?: number;
  /** Replaces `gamesPerMatch` in the elimination stage. */
  topCutGamesPerMatch?: 1 | 3;
  /** The tiebreakers for equal match points, in the order in which they are applied. */
  tiebreakers: Tiebreaker[];
  /** Only set in formats converted from version 1, so that their tournaments end by the rules by which they began. */
  legacySkipFirstPlayer?: boolean;
  legacyBanOrder?: boolean;
  legacyLockReset?: 'round5';
}
