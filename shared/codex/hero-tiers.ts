/*
 * Holds the default tier of each hero by slug, which filterHeroes uses unless it is given other
 * tiers.
 */
import type { HeroSlug } from './roster';

/** Strongest first. */
export const TIER_LETTERS = ['S', 'A', 'B', 'C', 'D'] as const;

export type HeroTier = (typeof TIER_LETTERS)[number];

/**
 * Builds a new object on each call, so a caller can count in it without changing another's counts.
 * A letter added to TIER_LETTERS has to be added here too, or the type check fails.
 */
export function emptyTierCounts(): Record<HeroTier, number> {
  return { S: 0, A: 0, B: 0, C: 0, D: 0 };
}

/**
 * The key type comes from HERO_ROSTER, so a roster hero without a tier fails the type check.
 */
export const HERO_TIERS: Readonly<Record<HeroSlug, HeroTier>> = {
  alchemist: 'S',
  artificer: 'B',
  barbarian: 'D',
  'black-panther': 'C',
  'black-widow': 'S',
  'captain-marvel': 'D',
  'cursed-pirate': 'A',
  cyclops: 'B',
  'dead-pool': 'C',
  'dr-strange': 'C',
  druid: 'A',
  duelist: 'C',
  'forge-master': 'S',
  gambit: 'A',
  gunslinger: 'D',
  'headless-horseman': 'A',
  huntress: 'D',
  'ice-man': 'A',
  'jean-grey': 'B',
  krampus: 'D',
  loki: 'B',
  monk: 'B',
  'moon-elf': 'D',
  'mystic-brawler': 'C',
  necromancer: 'B',
  ninja: 'A',
  paladin: 'A',
  'pale-lady': 'C',
  psylocke: 'D',
  pyromancer: 'A',
  raveness: 'A',
  rogue: 'B',
  samurai: 'D',
  santa: 'D',
  'scarlet-witch': 'B',
  seraph: 'D',
  'shadow-thief': 'S',
  spiderman: 'A',
  storm: 'D',
  'sun-elf': 'D',
  tactician: 'D',
  thor: 'A',
  treant: 'D',
  'vampire-lord': 'D',
  wolverine: 'B',
};
