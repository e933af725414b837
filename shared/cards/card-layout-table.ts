/*
 * Describes as plain data how the card face of each game is divided: proportions, corner fields
 * and horizontal bands. `cardLayout` picks the entry by game key, then applies the first override
 * whose word occurs in the card's type. Optional fields that an override omits fall back to the
 * game's entry.
 */
import type { CardGameKey } from './game-keys';

export type CardRegion =
  'top' | 'stars' | 'art' | 'namebar' | 'typeblock' | 'text' | 'strip' | 'stats' | 'foot';

export type CornerField = 'name' | 'stage' | 'hp' | 'cost' | 'attribute' | 'power';

/** Layout differences of cards whose type contains one of the words. */
export interface CardLayoutOverride {
  /**
   * Never "" here, because `cardLayout` returns that for cards without an override.
   */
  variant: string;
  /**
   * Must be lower case, because the words are searched in the lower-cased type: "event" finds
   * "EVENT".
   */
  types: readonly string[];
  /**
   * Only the default: an orientation stated on the card itself takes precedence.
   */
  landscape?: boolean;
  /**
   * A Lorcana location has 0.4, but one that is stated to be portrait keeps the game's 0.42.
   */
  artShare: number;
  /**
   * Replaces the whole list of the game, so it must name each band that should remain.
   */
  regions?: readonly CardRegion[];
}

export interface CardLayoutSpec {
  /** Width divided by height, in portrait orientation. */
  ratio: number;
  /** The share of the card's height that the art takes. */
  artShare: number;
  topLeft: readonly CornerField[];
  topRight: readonly CornerField[];
  /** The bands of the card from top to bottom. */
  regions: readonly CardRegion[];
  /**
   * The order matters: a Pokémon type that contains both "energy" and "trainer" gets the energy
   * variant, which comes first.
   */
  overrides?: readonly CardLayoutOverride[];
}

const WITHOUT_STATS: readonly CardRegion[] = ['top', 'art', 'typeblock', 'text', 'foot'];
const WITH_STATS: readonly CardRegion[] = ['top', 'art', 'typeblock', 'text', 'stats', 'foot'];
const WITH_NAME_BELOW_ART: readonly CardRegion[] = [
  'top',
  'art',
  'namebar',
  'typeblock',
  'text',
  'stats',
  'foot',
];

/**
 * Every game key needs an entry, and `generic` serves games without a layout of their own, such as
 * DICE_THRONE. Ratios are below 1 even for games with landscape variants, because `cardLayout`
 * inverts them: 63 / 88 becomes about 1.4.
 */
export const CARD_LAYOUTS: Readonly<Record<CardGameKey, CardLayoutSpec>> = {
  pokemon: {
    ratio: 63 / 88,
    artShare: 0.3,
    topLeft: ['name', 'stage'],
    topRight: ['hp'],
    regions: ['top', 'art', 'typeblock', 'text', 'strip', 'foot'],
    overrides: [
      { variant: 'energy', types: ['energy'], artShare: 0.5, regions: WITHOUT_STATS },
      { variant: 'trainer', types: ['trainer'], artShare: 0.38, regions: WITHOUT_STATS },
    ],
  },
  mtg: {
    ratio: 63 / 88,
    artShare: 0.34,
    topLeft: ['name'],
    topRight: ['cost'],
    regions: WITH_STATS,
  },
  yugioh: {
    ratio: 59 / 86,
    artShare: 0.36,
    topLeft: ['name'],
    topRight: ['attribute'],
    regions: ['top', 'stars', 'art', 'typeblock', 'text', 'stats', 'foot'],
    overrides: [{ variant: 'spell-trap', types: ['spell', 'trap'], artShare: 0.38, regions: WITHOUT_STATS }],
  },
  lorcana: {
    ratio: 63 / 88,
    artShare: 0.42,
    topLeft: ['cost'],
    topRight: [],
    regions: WITH_NAME_BELOW_ART,
    overrides: [{ variant: 'location', types: ['location'], landscape: true, artShare: 0.4 }],
  },
  onepiece: {
    ratio: 61 / 88,
    artShare: 0.44,
    topLeft: ['cost'],
    topRight: ['power'],
    regions: WITH_NAME_BELOW_ART,
    overrides: [{ variant: 'event-stage', types: ['event', 'stage'], artShare: 0.4 }],
  },
  swu: {
    ratio: 63 / 88,
    artShare: 0.3,
    topLeft: ['cost'],
    topRight: [],
    regions: ['top', 'namebar', 'art', 'typeblock', 'text', 'stats', 'foot'],
    overrides: [
      { variant: 'leader', types: ['leader'], landscape: true, artShare: 0.22 },
      { variant: 'base', types: ['base'], landscape: true, artShare: 0.22 },
    ],
  },
  riftbound: {
    ratio: 63 / 88,
    artShare: 0.4,
    topLeft: ['cost'],
    topRight: [],
    regions: WITH_NAME_BELOW_ART,
    overrides: [{ variant: 'battlefield', types: ['battlefield'], landscape: true, artShare: 0.28 }],
  },
  generic: {
    ratio: 63 / 88,
    artShare: 0.34,
    topLeft: ['name'],
    topRight: ['cost'],
    regions: WITH_STATS,
  },
};
