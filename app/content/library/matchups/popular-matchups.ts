/*
 * Defines the pair type of the matchup lists and a fixed list of suggested pairs.
 */
import type { HeroSlug } from '#shared/codex/roster';

/** The slugs of two heroes. */
export type Matchup = readonly [string, string];

/**
 * `satisfies` rejects a slug that isn't a `HeroSlug`, while `as const` keeps the literal types.
 */
export const POPULAR_MATCHUPS = [
  ['barbarian', 'moon-elf'],
  ['ninja', 'pyromancer'],
  ['treant', 'vampire-lord'],
  ['ice-man', 'cursed-pirate'],
  ['paladin', 'samurai'],
  ['thor', 'loki'],
  ['wolverine', 'dead-pool'],
  ['artificer', 'seraph'],
] as const satisfies readonly (readonly [HeroSlug, HeroSlug])[];
