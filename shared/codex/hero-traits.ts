/** The products that contain the heroes, in the order of all lists. */
export const HERO_SETS = [
  'Season 1',
  'Season 2',
  'Marvel',
  'X-Men',
  'Outcasts',
  'Santa & Krampus',
  'Standalone',
  'Vanguard',
] as const;

export type HeroSet = (typeof HERO_SETS)[number];

/** Colours of the set labels. */
export const HERO_SET_ACCENTS: Readonly<Record<HeroSet, string>> = {
  'Season 1': 'var(--gold)',
  'Season 2': 'var(--cyan)',
  Marvel: 'var(--set-marvel)',
  'X-Men': 'var(--set-x-men)',
  Outcasts: 'var(--set-outcasts)',
  'Santa & Krampus': 'var(--set-santa-krampus)',
  Standalone: 'var(--set-standalone)',
  Vanguard: 'var(--set-vanguard)',
};

/** Play styles. */
export const HERO_ARCHETYPES = ['All-In', 'Slow Burn', 'Full Board', 'Buh Bye', 'Iron Dial'] as const;

export type HeroArchetype = (typeof HERO_ARCHETYPES)[number];

/** From green (easiest) to dark red (hardest). */
export const DIFFICULTY_COLORS = {
  1: '#10692B',
  2: '#4A7A08',
  3: '#7A4E00',
  4: '#B4530B',
  5: '#A81208',
  6: '#6B0A05',
} as const;

export type HeroDifficulty = keyof typeof DIFFICULTY_COLORS;
