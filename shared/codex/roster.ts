/*
 * Lists the built-in heroes and derives from them the slug type and the lookups by slug.
 * HERO_ROSTER is checked against RosterHero but keeps its literal values, which is what lets other
 * tables demand an entry for each slug. Extra heroes are held apart, so code can choose between
 * the roster alone and both lists together. Both lists are fixed when the module loads.
 */
import type { HeroArchetype, HeroDifficulty, HeroSet } from './hero-traits';

/**
 * Stricter than ListedHero: archetype and difficulty are required, and set has to be a known one.
 * A roster hero can therefore be passed wherever a ListedHero is expected, but not the other way
 * round.
 */
export interface RosterHero {
  /**
   * The key of the hero in HERO_TIERS and in lookups. It can't be derived from the name: Deadpool
   * has 'dead-pool', but Spider-Man has 'spiderman'.
   */
  slug: string;
  name: string;
  /**
   * One of HERO_SETS, so heroSetRank finds a position for it and doesn't put it last with the
   * unknown sets.
   */
  set: HeroSet;
  archetype: HeroArchetype;
  /**
   * From 1 to 6, the keys of DIFFICULTY_COLORS, so there is a colour for each value.
   */
  difficulty: HeroDifficulty;
}

/** The heroes that are known without downloaded content. */
export const HERO_ROSTER = [
  { slug: 'alchemist', name: 'Alchemist', set: 'Standalone', archetype: 'Slow Burn', difficulty: 5 },
  { slug: 'artificer', name: 'Artificer', set: 'Season 2', archetype: 'Full Board', difficulty: 6 },
  { slug: 'barbarian', name: 'Barbarian', set: 'Season 1', archetype: 'All-In', difficulty: 1 },
  { slug: 'black-panther', name: 'Black Panther', set: 'Marvel', archetype: 'Iron Dial', difficulty: 2 },
  { slug: 'black-widow', name: 'Black Widow', set: 'Marvel', archetype: 'Buh Bye', difficulty: 4 },
  { slug: 'captain-marvel', name: 'Captain Marvel', set: 'Marvel', archetype: 'All-In', difficulty: 2 },
  { slug: 'cursed-pirate', name: 'Cursed Pirate', set: 'Season 2', archetype: 'All-In', difficulty: 5 },
  { slug: 'cyclops', name: 'Cyclops', set: 'X-Men', archetype: 'Full Board', difficulty: 3 },
  { slug: 'dead-pool', name: 'Deadpool', set: 'X-Men', archetype: 'Buh Bye', difficulty: 2 },
  { slug: 'dr-strange', name: 'Dr. Strange', set: 'Marvel', archetype: 'Full Board', difficulty: 4 },
  { slug: 'druid', name: 'Druid', set: 'Vanguard', archetype: 'Full Board', difficulty: 4 },
  { slug: 'duelist', name: 'Duelist', set: 'Vanguard', archetype: 'All-In', difficulty: 3 },
  { slug: 'forge-master', name: 'Forge Master', set: 'Vanguard', archetype: 'Full Board', difficulty: 4 },
  { slug: 'gambit', name: 'Gambit', set: 'X-Men', archetype: 'Buh Bye', difficulty: 4 },
  { slug: 'gunslinger', name: 'Gunslinger', set: 'Season 2', archetype: 'Buh Bye', difficulty: 1 },
  {
    slug: 'headless-horseman',
    name: 'Headless Horseman',
    set: 'Outcasts',
    archetype: 'Iron Dial',
    difficulty: 3,
  },
  { slug: 'huntress', name: 'Huntress', set: 'Season 2', archetype: 'Full Board', difficulty: 4 },
  { slug: 'ice-man', name: 'Iceman', set: 'X-Men', archetype: 'Slow Burn', difficulty: 3 },
  { slug: 'jean-grey', name: 'Jean Grey', set: 'X-Men', archetype: 'Full Board', difficulty: 5 },
  { slug: 'krampus', name: 'Krampus', set: 'Santa & Krampus', archetype: 'Full Board', difficulty: 4 },
  { slug: 'loki', name: 'Loki', set: 'Marvel', archetype: 'Buh Bye', difficulty: 4 },
  { slug: 'monk', name: 'Monk', set: 'Season 1', archetype: 'Buh Bye', difficulty: 4 },
  { slug: 'moon-elf', name: 'Moon Elf', set: 'Season 1', archetype: 'Iron Dial', difficulty: 1 },
  {
    slug: 'mystic-brawler',
    name: 'Mystic Brawler',
    set: 'Standalone',
    archetype: 'Slow Burn',
    difficulty: 3,
  },
  { slug: 'necromancer', name: 'Necromancer', set: 'Outcasts', archetype: 'Full Board', difficulty: 5 },
  { slug: 'ninja', name: 'Ninja', set: 'Season 1', archetype: 'Slow Burn', difficulty: 2 },
  { slug: 'paladin', name: 'Paladin', set: 'Season 1', archetype: 'Iron Dial', difficulty: 5 },
  { slug: 'pale-lady', name: 'Pale Lady', set: 'Outcasts', archetype: 'All-In', difficulty: 4 },
  { slug: 'psylocke', name: 'Psylocke', set: 'X-Men', archetype: 'All-In', difficulty: 3 },
  { slug: 'pyromancer', name: 'Pyromancer', set: 'Season 1', archetype: 'Slow Burn', difficulty: 2 },
  { slug: 'raveness', name: 'Raveness', set: 'Outcasts', archetype: 'Slow Burn', difficulty: 4 },
  { slug: 'rogue', name: 'Rogue', set: 'X-Men', archetype: 'Iron Dial', difficulty: 3 },
  { slug: 'samurai', name: 'Samurai', set: 'Season 2', archetype: 'All-In', difficulty: 2 },
  { slug: 'santa', name: 'Santa', set: 'Santa & Krampus', archetype: 'Iron Dial', difficulty: 3 },
  { slug: 'scarlet-witch', name: 'Scarlet Witch', set: 'Marvel', archetype: 'Buh Bye', difficulty: 4 },
  { slug: 'seraph', name: 'Seraph', set: 'Season 2', archetype: 'Full Board', difficulty: 5 },
  { slug: 'shadow-thief', name: 'Shadow Thief', set: 'Season 1', archetype: 'Slow Burn', difficulty: 4 },
  { slug: 'spiderman', name: 'Spider-Man', set: 'Marvel', archetype: 'Iron Dial', difficulty: 2 },
  { slug: 'storm', name: 'Storm', set: 'X-Men', archetype: 'Slow Burn', difficulty: 4 },
  { slug: 'sun-elf', name: 'Sun Elf', set: 'Vanguard', archetype: 'Slow Burn', difficulty: 4 },
  { slug: 'tactician', name: 'Tactician', set: 'Season 2', archetype: 'Iron Dial', difficulty: 4 },
  { slug: 'thor', name: 'Thor', set: 'Marvel', archetype: 'Full Board', difficulty: 2 },
  { slug: 'treant', name: 'Treant', set: 'Season 1', archetype: 'Full Board', difficulty: 6 },
  { slug: 'vampire-lord', name: 'Vampire Lord', set: 'Season 2', archetype: 'Slow Burn', difficulty: 6 },
  { slug: 'wolverine', name: 'Wolverine', set: 'X-Men', archetype: 'All-In', difficulty: 2 },
] as const satisfies readonly RosterHero[];

/**
 * A union of the literal slugs, such as 'alchemist' | 'artificer'. It depends on `as const` above;
 * without that it would widen to string, and HERO_TIERS would no longer have to name each hero.
 * Slugs of EXTRA_ROSTER aren't part of it.
 */
export type HeroSlug = (typeof HERO_ROSTER)[number]['slug'];

/** Announced heroes: listed, but never part of a random selection. */
export const EXTRA_ROSTER: readonly RosterHero[] = [];

/**
 * Extra heroes are appended after the roster, so the whole list isn't sorted by slug once there
 * are some. Sort it where the order matters.
 */
export const ALL_HEROES: readonly RosterHero[] = [...HERO_ROSTER, ...EXTRA_ROSTER];

/**
 * Compares exactly, case included: 'moon-elf' is found, 'Moon-Elf' isn't. It answers false for a
 * hero from EXTRA_ROSTER, and it doesn't narrow the string to HeroSlug.
 */
export const isRosterHero = (slug: string) => HERO_ROSTER.some((hero) => hero.slug === slug);

/**
 * The counterpart of isRosterHero for announced heroes. While EXTRA_ROSTER is empty, `some` has
 * nothing to test and the answer is false for any slug.
 */
export function isExtraRosterHero(slug: string): boolean {
  return EXTRA_ROSTER.some((hero) => hero.slug === slug);
}
