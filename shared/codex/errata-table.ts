/** An official correction of an ability. */
export interface ErrataEntry {
  /**
   * Compared with the hero's `id`, or with its `slug` if the id isn't a string.
   */
  heroSlug: string;
  /**
   * The exact name in the hero's record, including case and punctuation: `Transcendence!` needs
   * its exclamation mark. An ultimate is found by its name like any other ability. For a bonus
   * ability, this is the ability whose upgrade contains it, such as `Meditate` for `Zen Strike`.
   */
  ability: string;
  /** The corrected upgrade. Omitted for the basic ability. */
  level?: number;
  /** The corrected bonus ability of that upgrade. */
  bonus?: string;
  /** First day on which the correction applies, as YYYY-MM-DD. */
  effectiveFrom: string;
  /**
   * Replaces the whole list of effects, so lines that stay the same must be repeated here. The
   * list is copied when it is applied, so a change to a corrected record doesn't reach this table.
   */
  effects: readonly string[];
}

/**
 * Must be a real day in the form YYYY-MM-DD, because dates are compared as strings: "2026-12-31"
 * sorts before "2027-01-01", and the day itself already counts.
 */
export const ERRATA_EFFECTIVE_FROM = '2027-01-01';

/**
 * The lookup takes the first entry whose hero, ability, level and bonus all match, so a second
 * entry with the same four would never be used, even with a later date. An omitted level matches
 * only the basic ability: the first entry for `Lotus Strike` doesn't affect its upgrades, and the
 * one for level 1 doesn't affect level 2.
 */
export const ERRATA: readonly ErrataEntry[] = [
  {
    heroSlug: 'monk',
    ability: 'Fist of Harmony',
    effectiveFrom: ERRATA_EFFECTIVE_FROM,
    effects: ['Gain 2 Chi', 'Deal 6 dmg'],
  },
  {
    heroSlug: 'monk',
    ability: 'Fist of Harmony',
    level: 1,
    effectiveFrom: ERRATA_EFFECTIVE_FROM,
    effects: ['Gain 3 Chi', 'Deal 6 dmg'],
  },
  {
    heroSlug: 'monk',
    ability: 'Lotus Strike',
    effectiveFrom: ERRATA_EFFECTIVE_FROM,
    effects: ['Increase Chi stack limit by 1, gain 5 Chi', 'Deal 5 undefendable dmg'],
  },
  {
    heroSlug: 'monk',
    ability: 'Lotus Strike',
    level: 1,
    effectiveFrom: ERRATA_EFFECTIVE_FROM,
    effects: ['Increase Chi stack limit by 1, gain 6 Chi', 'Deal 6 undefendable dmg'],
  },
  {
    heroSlug: 'monk',
    ability: 'Fist of Tranquility',
    effectiveFrom: ERRATA_EFFECTIVE_FROM,
    effects: ['Gain Evasive & 3 Chi', 'Deal 7 dmg'],
  },
  {
    heroSlug: 'monk',
    ability: 'Fist of Tranquility',
    level: 1,
    effectiveFrom: ERRATA_EFFECTIVE_FROM,
    effects: ['Gain Evasive & 3 Chi', 'Deal 7 dmg', 'Inflict Knockdown'],
  },
  {
    heroSlug: 'monk',
    ability: 'Meditate',
    level: 1,
    bonus: 'Zen Strike',
    effectiveFrom: ERRATA_EFFECTIVE_FROM,
    effects: ['Gain 2 chi', 'Deal 6 dmg'],
  },
  {
    heroSlug: 'monk',
    ability: 'Lotus Strike',
    level: 1,
    bonus: 'Way Of The Lotus',
    effectiveFrom: ERRATA_EFFECTIVE_FROM,
    effects: ['Gain Evasive and 2 Chi', 'Deal 2 undefendable dmg.'],
  },
  {
    heroSlug: 'monk',
    ability: 'Transcendence!',
    effectiveFrom: ERRATA_EFFECTIVE_FROM,
    effects: [
      'Gain Evasive & Cleanse',
      'Inflict Knockdown',
      'Increase Chi stack limit by 1, gain 6 Chi',
      'Deal 10 dmg',
    ],
  },
  {
    heroSlug: 'paladin',
    ability: 'Righteous Prayer',
    effectiveFrom: ERRATA_EFFECTIVE_FROM,
    effects: ['Deal 8 dmg', 'At the end of the Roll Phase, gain Crit and 2 CP'],
  },
  {
    heroSlug: 'paladin',
    ability: 'Righteous Prayer',
    level: 1,
    effectiveFrom: ERRATA_EFFECTIVE_FROM,
    effects: ['Deal 8 undefendable dmg', 'At the end of the Roll Phase, gain Crit and 2 CP'],
  },
  {
    heroSlug: 'paladin',
    ability: 'Mighty Prayer',
    effectiveFrom: ERRATA_EFFECTIVE_FROM,
    effects: ['Gain Crit & Accuracy', 'Deal 3 undefendable dmg'],
  },
  {
    heroSlug: 'paladin',
    ability: 'Mighty Prayer',
    level: 1,
    effectiveFrom: ERRATA_EFFECTIVE_FROM,
    effects: ['Gain Crit & Accuracy', 'Deal 4 undefendable dmg'],
  },
  {
    heroSlug: 'spiderman',
    ability: 'Ensnare',
    effectiveFrom: ERRATA_EFFECTIVE_FROM,
    effects: [
      'Small: Deal 5 dmg. At the end of the Roll Phase, inflict Webbed',
      'Large: Draw 1, deal 8 dmg. At the end of the Roll Phase, inflict Webbed',
    ],
  },
];
