/*
 * Holds the rules of play for each game's formats, such as modes, start value, trackers, turn
 * timer, ranked play and match lengths. Where the formats of a game share rules, a constant is
 * spread into each of them, and the properties written after the spread replace the shared ones.
 * `perGame` turns the lists into a table with an entry for every game, so a game without formats
 * gets an empty list. Order matters in these lists: the first format and the first match length
 * are the defaults, and the first tracker is the main one.
 */
import { perGame } from '#shared/games/per-game';
import type { FirstPlayerMethod } from './first-player';
import type { TrackerKey } from './trackers';

/** Two players, three or four players without teams, or any other multiplayer or team game. */
export type FormatMode = '1v1' | 'pod3' | 'pod4' | 'multi';

/** Best of one or best of three. */
export type MatchLength = 'bo1' | 'bo3';

export interface GameFormat {
  /** Only unique within its game. */
  id: string;
  /**
   * Only for display. Lookups compare the `id`, so a name can change without affecting them.
   */
  name: string;
  /**
   * Limits ranked play too: a mode that is missing here is refused even if `rankedModes` lists it.
   */
  modes: readonly FormatMode[];
  /** The starting life or, with `countUp`, the score that wins. */
  lifeDefault: number;
  /** Main tracker first. */
  trackers: readonly TrackerKey[];
  /**
   * Left out by formats that count down, since the type doesn't accept false. It changes the
   * meaning of `lifeDefault`: 20 is the life at the start in Magic, but the lore that wins in
   * Lorcana.
   */
  countUp?: true;
  firstPlayer: FirstPlayerMethod;
  /** The winner of the roll-off chooses to play or draw first. */
  winnerChooses?: true;
  /** 0 means no turn timer. */
  timerDefaultMins: number;
  /**
   * If false, no mode can be ranked, whatever `rankedModes` says.
   */
  ranked: boolean;
  /** The modes that can be ranked. Omitted if all can. */
  rankedModes?: readonly FormatMode[];
  /** Default first. */
  matchLengths: readonly MatchLength[];
  /** Players bring a deck that they have built before. */
  constructed?: true;
}

/**
 * Listed first for Dice Throne, which makes it the format that `defaultFormat` returns.
 */
export const DT_FORMAT_BRING3BAN1 = 'bring3ban1';
export const DT_FORMAT_SELECT_HERO = 'select-hero';

/** Shared by the formats of one game. Each format only adds its differences. */
type CommonRules = Omit<GameFormat, 'id' | 'name'>;

/**
 * Both formats use these rules unchanged and differ only in id and name.
 */
const DICE_THRONE: CommonRules = {
  modes: ['1v1'],
  lifeDefault: 50,
  trackers: ['life'],
  firstPlayer: 'd20',
  timerDefaultMins: 0,
  ranked: true,
  matchLengths: ['bo1'],
};

/**
 * `constructed` isn't set here because Limited spreads these rules too, and an optional `true` is
 * simplest to add per format. Commander keeps `ranked` but narrows it with `rankedModes`, so it
 * can be ranked in 1v1 and not in pod3 or pod4.
 */
const MAGIC: CommonRules = {
  modes: ['1v1'],
  lifeDefault: 20,
  trackers: ['life', 'poison'],
  firstPlayer: 'highDie',
  timerDefaultMins: 50,
  ranked: true,
  matchLengths: ['bo1', 'bo3'],
};

/**
 * Without `countUp`, the 6 prizes are a start value that goes down. Limited replaces it with 4 and
 * turns ranked play off.
 */
const POKEMON: CommonRules = {
  modes: ['1v1'],
  lifeDefault: 6,
  trackers: ['prizes'],
  firstPlayer: 'coin',
  timerDefaultMins: 30,
  ranked: true,
  matchLengths: ['bo1', 'bo3'],
};

/**
 * `initiative` is a side tracker, so only `baseHp` is shown as a score. Twin Suns keeps the 30
 * base HP but replaces the modes, timer, ranked play and match lengths.
 */
const STAR_WARS: CommonRules = {
  modes: ['1v1'],
  lifeDefault: 30,
  trackers: ['baseHp', 'initiative'],
  firstPlayer: 'highDie',
  timerDefaultMins: 30,
  ranked: true,
  matchLengths: ['bo1', 'bo3'],
  constructed: true,
};

/**
 * Best of three comes first and is therefore the default, unlike in the other shared rules.
 */
const YU_GI_OH: CommonRules = {
  modes: ['1v1'],
  lifeDefault: 8000,
  trackers: ['lp'],
  firstPlayer: 'rps',
  winnerChooses: true,
  timerDefaultMins: 45,
  ranked: true,
  matchLengths: ['bo3', 'bo1'],
  constructed: true,
};

/**
 * With `countUp`, the 8 is the score to reach. The 2v2 format raises it to 11.
 */
const RIFTBOUND: CommonRules = {
  modes: ['1v1'],
  lifeDefault: 8,
  trackers: ['points'],
  countUp: true,
  firstPlayer: 'random',
  timerDefaultMins: 0,
  ranked: false,
  matchLengths: ['bo1'],
};

/**
 * The spread has to come first, or the values of `RIFTBOUND` would overwrite the ones below.
 * Changes to the modes, trackers or score of `RIFTBOUND` reach both 1v1 formats through it.
 */
const RIFTBOUND_DUEL: CommonRules = {
  ...RIFTBOUND,
  winnerChooses: true,
  timerDefaultMins: 50,
  ranked: true,
};

/** The formats of each game, default first. */
export const GAME_FORMATS = perGame<readonly GameFormat[]>(
  {
    DICE_THRONE: [
      { ...DICE_THRONE, id: DT_FORMAT_BRING3BAN1, name: 'Bring 3 Ban 1' },
      { ...DICE_THRONE, id: DT_FORMAT_SELECT_HERO, name: 'Select a Hero' },
    ],
    MTG: [
      {
        ...MAGIC,
        id: 'commander',
        name: 'Commander',
        modes: ['pod4', 'pod3', '1v1'],
        lifeDefault: 40,
        trackers: ['life', 'commanderDamage', 'poison'],
        timerDefaultMins: 0,
        rankedModes: ['1v1'],
        matchLengths: ['bo1'],
        constructed: true,
      },
      { ...MAGIC, id: 'standard', name: 'Standard', constructed: true },
      { ...MAGIC, id: 'modern', name: 'Modern', constructed: true },
      { ...MAGIC, id: 'pioneer', name: 'Pioneer', constructed: true },
      { ...MAGIC, id: 'legacy', name: 'Legacy', constructed: true },
      { ...MAGIC, id: 'pauper', name: 'Pauper', constructed: true },
      { ...MAGIC, id: 'limited', name: 'Limited' },
    ],
    POKEMON_TCG: [
      { ...POKEMON, id: 'standard', name: 'Standard', constructed: true },
      { ...POKEMON, id: 'expanded', name: 'Expanded', constructed: true },
      { ...POKEMON, id: 'glc', name: 'Gym Leader Challenge', constructed: true },
      { ...POKEMON, id: 'limited', name: 'Limited', lifeDefault: 4, ranked: false },
    ],
    LORCANA: [
      {
        id: 'core',
        name: 'Core Constructed',
        modes: ['1v1'],
        lifeDefault: 20,
        trackers: ['lore'],
        countUp: true,
        firstPlayer: 'random',
        timerDefaultMins: 30,
        ranked: true,
        matchLengths: ['bo1', 'bo3'],
        constructed: true,
      },
    ],
    ONE_PIECE_TCG: [
      {
        id: 'standard',
        name: 'Standard',
        modes: ['1v1'],
        lifeDefault: 5,
        trackers: ['leaderLife'],
        firstPlayer: 'rps',
        winnerChooses: true,
        timerDefaultMins: 30,
        ranked: true,
        matchLengths: ['bo1', 'bo3'],
        constructed: true,
      },
    ],
    STAR_WARS_UNLIMITED: [
      { ...STAR_WARS, id: 'premier', name: 'Premier', winnerChooses: true },
      {
        ...STAR_WARS,
        id: 'twin-suns',
        name: 'Twin Suns',
        modes: ['multi'],
        timerDefaultMins: 0,
        ranked: false,
        matchLengths: ['bo1'],
      },
    ],
    YU_GI_OH: [
      { ...YU_GI_OH, id: 'advanced', name: 'Advanced' },
      { ...YU_GI_OH, id: 'traditional', name: 'Traditional' },
    ],
    RIFTBOUND: [
      { ...RIFTBOUND_DUEL, id: 'duel', name: '1v1 (Duel)' },
      { ...RIFTBOUND_DUEL, id: 'match', name: '1v1 (Match)', matchLengths: ['bo3', 'bo1'] },
      { ...RIFTBOUND, id: 'ffa3', name: 'FFA3 (Skirmish)', modes: ['pod3'] },
      { ...RIFTBOUND, id: 'ffa4', name: 'FFA4 (War)', modes: ['pod4'] },
      { ...RIFTBOUND, id: 'magma-chamber', name: '2v2 (Magma Chamber)', modes: ['multi'], lifeDefault: 11 },
    ],
  },
  [],
);
