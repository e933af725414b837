/*
 * Builds the table of ready-made tournament formats. An entry holds the texts shown to people, a
 * set of hero fields and only those settings that differ from a plain Swiss tournament; `presetOf`
 * lays them over common defaults to get a complete config. The table is built once, when the
 * module loads, so importers share the same objects and have to copy a config before they change
 * it.
 */
import {
  DEFAULT_TIEBREAKERS,
  FORMAT_PRESET_IDS,
  type FormatConfigV2,
  type FormatPresetId,
} from './format-config';
import { SIMPLE_FORMATS } from './simple-format';

export interface FormatPreset {
  id: FormatPresetId;
  displayName: string;
  summary: string;
  badges: readonly string[];
  config: FormatConfigV2;
}

/**
 * These five fields are set together, because `rules` tells players in words what the other four
 * set. Whoever changes a number here has to change the text as well.
 */
type HeroFields = Pick<FormatConfigV2, 'heroRule' | 'bring' | 'ban' | 'pickReveal' | 'rules'>;

/**
 * With `bring` 3 and `ban` 1 a player keeps 3 - 1 = 2 heroes to choose from, which is the number
 * the text promises.
 */
const BRING_3_BAN_1: HeroFields = {
  heroRule: 'bring_ban',
  bring: 3,
  ban: 1,
  pickReveal: 'sequential',
  rules:
    'Bring 3 heroes. Before each match, players alternate banning one of the opponent’s heroes (one ban each) until each has banned once; the winner of a roll chooses who bans first, then who picks first. Play one of your two remaining heroes.',
};

/**
 * Three presets share this object, so an edit changes the plain, the national and the Mythic
 * lockout at once.
 */
const LOCKOUT_4: HeroFields = {
  heroRule: 'lockout',
  bring: 4,
  ban: 0,
  pickReveal: 'hidden',
  rules:
    'Bring 4 heroes. Any hero you WIN a match with is locked — you must use a different hero next time. Once every hero you brought is locked, they all unlock and the cycle restarts.',
};

/**
 * Differs from the lockout in two ways: a loss locks a hero too, and after the first full cycle
 * the choice stays free instead of starting over.
 */
const PLAY_ALL_4: HeroFields = {
  heroRule: 'play_all',
  bring: 4,
  ban: 0,
  pickReveal: 'hidden',
  rules:
    'Bring 4 heroes. Each hero you have PLAYED (win or lose) is locked until every hero has been played at least once — after that, pick freely from any of your four.',
};

const ONE_HERO: HeroFields = {
  heroRule: 'single',
  bring: 1,
  ban: 0,
  pickReveal: 'sequential',
  rules: SIMPLE_FORMATS.swiss.rules,
};

/** A preset's texts, and the fields in which it differs from a plain Swiss tournament. */
interface PresetEntry extends Omit<FormatPreset, 'id' | 'config'> {
  /**
   * Required, so that a preset can't inherit a hero rule by accident; `presetOf` has no defaults
   * for these fields.
   */
  heroes: HeroFields;
  /**
   * Applied last, so a value given here wins over both the defaults and `heroes`.
   */
  fields?: Partial<FormatConfigV2>;
}

/**
 * The `Record` type makes the compiler demand an entry for each preset id. Badges and summaries
 * are plain texts that nothing derives from the settings: "45 min" has to be kept equal to
 * `roundMinutes: 45` by hand, and "30 min" to the default in `presetOf`.
 */
const ENTRIES: Readonly<Record<FormatPresetId, PresetEntry>> = {
  b3b1_ranked: {
    displayName: 'Bring 3, Ban 1 (Official Ranked)',
    summary: 'The official ranked format — bring 3 heroes, ban 1, play the field in Swiss.',
    badges: ['Swiss', 'Bring 3 · Ban 1', '30 min'],
    heroes: BRING_3_BAN_1,
  },
  teams_2v2: {
    displayName: '2v2 Teams (Official Ranked)',
    summary: 'Two-player teams, single hero each, ranked Swiss.',
    badges: ['Swiss', '2v2 Teams', '45 min'],
    heroes: ONE_HERO,
    fields: { teamSize: 2, roundMinutes: 45 },
  },
  groups_topcut: {
    displayName: 'Group Stage → Top Cut',
    summary: 'Groups of 4 play round robin, then the top half cuts to single elimination.',
    badges: ['Groups of 4', 'Top 50%', 'Bring 3 · Ban 1'],
    heroes: BRING_3_BAN_1,
    fields: { structure: 'groups_topcut', topCut: { percent: 50 }, groupSize: 4 },
  },
  lockout: {
    displayName: 'Lockout (Swiss)',
    summary: 'Bring 4, hidden pick — a hero you win with locks until they all do, then everything resets.',
    badges: ['Swiss', 'Lockout · Bring 4', '45 min'],
    heroes: LOCKOUT_4,
    fields: { roundMinutes: 45 },
  },
  lockout_national: {
    displayName: 'Lockout (Swiss → Top 4)',
    summary: 'Four Swiss rounds, then the top 4 play it out. A wildcard can be seeded in by hand.',
    badges: ['Swiss 4', 'Top 4', 'Lockout · Bring 4'],
    heroes: LOCKOUT_4,
    fields: { structure: 'swiss_topcut', swissRounds: 4, topCut: { size: 4 } },
  },
  bring4_play4: {
    displayName: 'Bring 4, Play 4',
    summary: 'Bring 4, hidden pick — every hero must be played once before any repeats.',
    badges: ['Swiss 4', 'Play 4 · Bring 4'],
    heroes: PLAY_ALL_4,
    fields: { swissRounds: 4 },
  },
  b3b1_bo3_league: {
    displayName: 'Best-of-3 B3B1 (League)',
    summary: 'Best of 3 with distinct-winner heroes, week-long rounds, no cut.',
    badges: ['Swiss 4', 'Bo3 · Distinct Winners', '1 wk/round'],
    heroes: BRING_3_BAN_1,
    fields: { swissRounds: 4, gamesPerMatch: 3, bo3DistinctWinners: true, roundMinutes: 7 * 24 * 60 },
  },
  single_hero: {
    displayName: 'Single Hero',
    summary: 'One hero, straight Swiss — the simplest format.',
    badges: ['Swiss', 'Single Hero', '30 min'],
    heroes: ONE_HERO,
  },
  qualifier_elim: {
    displayName: 'Qualifier → Single Elimination',
    summary: 'Swiss qualifier cuts to a Top 8 single-elimination bracket (WSBG-style).',
    badges: ['Swiss', 'Top 8', 'Bring 3 · Ban 1'],
    heroes: BRING_3_BAN_1,
    fields: { structure: 'swiss_topcut', topCut: { size: 8 } },
  },
  mythic_lockout: {
    displayName: 'Mythic Card Lockout',
    summary: 'Lockout rules, but Mythic cards are allowed.',
    badges: ['Swiss', 'Lockout · Bring 4', 'Mythics allowed'],
    heroes: LOCKOUT_4,
  },
  custom: {
    displayName: 'Custom',
    summary: 'Every field is yours to set.',
    badges: ['Custom'],
    heroes: { ...ONE_HERO, rules: '' },
  },
};

function presetOf(id: FormatPresetId): FormatPreset {
  // What remains in `shown` is the display name, summary and badges, so the two building blocks
  // don't end up in the finished preset.
  const { heroes, fields, ...shown } = ENTRIES[id];
  // Later spreads win, so the order is defaults, heroes, fields. For `b3b1_bo3_league`,
  // `swissRounds` goes from 'auto' to 4, `gamesPerMatch` from 1 to 3 and `roundMinutes` from 30 to
  // 7 * 24 * 60 = 10080. The tiebreakers are copied so that the presets don't share one array.
  const config: FormatConfigV2 = {
    version: 2,
    preset: id,
    name: shown.displayName,
    structure: 'swiss',
    swissRounds: 'auto',
    seeding: 'random',
    teamSize: 1,
    gamesPerMatch: 1,
    bo3DistinctWinners: false,
    roundMinutes: 30,
    tiebreakers: [...DEFAULT_TIEBREAKERS],
    ...heroes,
    ...fields,
  };
  return { id, ...shown, config };
}

/**
 * The order of the keys comes from `FORMAT_PRESET_IDS`, not from `ENTRIES`. `Object.fromEntries`
 * forgets the exact key type, hence the cast below.
 */
const PRESETS = Object.fromEntries(FORMAT_PRESET_IDS.map((id) => [id, presetOf(id)]));

/** The presets in the order in which they are offered. */
export const FORMAT_PRESETS_V2 = PRESETS as Readonly<Record<FormatPresetId, FormatPreset>>;
