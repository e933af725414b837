/*
 * Describes how each game is presented and answers simple questions about it, such as its label,
 * its category and whether it can be played over webcams. The functions take any value and look it
 * up through `entryOf`, so callers can pass unchecked input. A value that isn't a game gives a
 * neutral answer instead of an error. The table's type requires an entry for every `GameType`, so
 * a new game doesn't compile until it is described here.
 */
import { ownValue } from '#shared/lib/records';
import type { GameType } from './game-types';
import { hasHeroes } from './has-heroes';

/** The category filters for lists of games. */
export const GAME_CATEGORIES = [
  { id: 'dice', label: 'Tabletop Battlers' },
  { id: 'tcg', label: 'TCG' },
  { id: 'minis', label: 'Miniatures' },
] as const;

/**
 * Built from the ids of the filters, so a new filter extends the type by itself. "none" is added
 * by hand for the entry `OTHER`, which therefore belongs to no filter.
 */
export type GameCategory = (typeof GAME_CATEGORIES)[number]['id'] | 'none';

/**
 * The keys that link a game to its drawing. The compact drawings are a partial record over these
 * keys, so a key without a compact version still compiles, and the normal glyph is used for it.
 */
export type GlyphKey =
  | 'dice'
  | 'mana'
  | 'bolt'
  | 'story'
  | 'summon'
  | 'fist'
  | 'planets'
  | 'rift'
  | 'mech'
  | 'gear'
  | 'helm'
  | 'crystal'
  | 'ship'
  | 'squad'
  | 'impact'
  | 'dicebag'
  | 'gate'
  | 'colossus'
  | 'clash'
  | 'mini';

/**
 * All fields are required, so a game without a website or webcam play has to say so with "" or
 * false.
 */
export interface GameCatalogEntry {
  /**
   * Decides more than the filter: `isOtherDiceBattler` treats every "dice" game except Dice Throne
   * as one of its own.
   */
  category: GameCategory;
  /**
   * The text that `gameLabel` returns.
   */
  label: string;
  /** For chips, tiles and compact rows. */
  shortLabel: string;
  /**
   * Each game in the table has a glyph of its own.
   */
  glyph: GlyphKey;
  /**
   * A complete CSS value that can be used as a colour directly. `gameStyleSlug` also takes the
   * part between `--game-` and the closing bracket out of it, for example "dice-throne", so the
   * format has to stay exactly like this, without a fallback colour or spaces. The slug can differ
   * from the game's key: `POKEMON_TCG` has "pokemon".
   */
  brandVar: `var(--game-${string})`;
  /** The publisher's website of the game, or "". */
  officialUrl: string;
  /** Can be played online over webcams. For other games, only results of games in person are recorded. */
  webcam: boolean;
  /** Has downloadable content. */
  pack: boolean;
}

/** How games are presented. Sign-up and the tournament console use this order. */
export const TABLE: Readonly<Record<GameType, GameCatalogEntry>> = {
  DICE_THRONE: {
    category: 'dice',
    label: 'Dice Throne',
    shortLabel: 'Dice Throne',
    glyph: 'dice',
    brandVar: 'var(--game-dice-throne)',
    officialUrl: 'https://www.dicethrone.com',
    webcam: true,
    pack: true,
  },
  MTG: {
    category: 'tcg',
    label: 'Magic: The Gathering',
    shortLabel: 'Magic',
    glyph: 'mana',
    brandVar: 'var(--game-mtg)',
    officialUrl: 'https://magic.wizards.com/en',
    webcam: true,
    pack: true,
  },
  POKEMON_TCG: {
    category: 'tcg',
    label: 'Pokémon TCG',
    shortLabel: 'Pokémon',
    glyph: 'bolt',
    brandVar: 'var(--game-pokemon)',
    officialUrl: 'https://www.pokemon.com/us/pokemon-tcg',
    webcam: true,
    pack: true,
  },
  LORCANA: {
    category: 'tcg',
    label: 'Disney Lorcana',
    shortLabel: 'Lorcana',
    glyph: 'story',
    brandVar: 'var(--game-lorcana)',
    officialUrl: 'https://www.disneylorcana.com/en-US',
    webcam: true,
    pack: true,
  },
  YU_GI_OH: {
    category: 'tcg',
    label: 'Yu-Gi-Oh!',
    shortLabel: 'Yu-Gi-Oh!',
    glyph: 'summon',
    brandVar: 'var(--game-yugioh)',
    officialUrl: 'https://www.yugioh-card.com/en/',
    webcam: true,
    pack: true,
  },
  ONE_PIECE_TCG: {
    category: 'tcg',
    label: 'One Piece Card Game',
    shortLabel: 'One Piece',
    glyph: 'fist',
    brandVar: 'var(--game-one-piece)',
    officialUrl: 'https://en.onepiece-cardgame.com',
    webcam: true,
    pack: true,
  },
  STAR_WARS_UNLIMITED: {
    category: 'tcg',
    label: 'Star Wars: Unlimited',
    shortLabel: 'SW: Unlimited',
    glyph: 'planets',
    brandVar: 'var(--game-star-wars)',
    officialUrl: 'https://starwarsunlimited.com',
    webcam: true,
    pack: true,
  },
  RIFTBOUND: {
    category: 'tcg',
    label: 'Riftbound',
    shortLabel: 'Riftbound',
    glyph: 'rift',
    brandVar: 'var(--game-riftbound)',
    officialUrl: 'https://riftbound.leagueoflegends.com/en-us/',
    webcam: true,
    pack: true,
  },
  ALPHA_STRIKE: {
    category: 'minis',
    label: 'BattleTech: Alpha Strike',
    shortLabel: 'Alpha Strike',
    glyph: 'mech',
    brandVar: 'var(--game-alpha-strike)',
    officialUrl: 'https://www.battletech.com',
    webcam: false,
    pack: false,
  },
  HEAVY_GEAR_BLITZ: {
    category: 'minis',
    label: 'Heavy Gear Blitz',
    shortLabel: 'Heavy Gear',
    glyph: 'gear',
    brandVar: 'var(--game-heavy-gear)',
    officialUrl: 'https://www.dp9.com',
    webcam: false,
    pack: false,
  },
  WARHAMMER_40K: {
    category: 'minis',
    label: 'Warhammer 40,000',
    shortLabel: 'Warhammer 40K',
    glyph: 'helm',
    brandVar: 'var(--game-warhammer-40k)',
    officialUrl: 'https://www.warhammer.com/en-US/warhammer-40000',
    webcam: false,
    pack: false,
  },
  STARCRAFT_TMG: {
    category: 'minis',
    label: 'StarCraft: Tabletop Miniatures Game',
    shortLabel: 'StarCraft',
    glyph: 'crystal',
    brandVar: 'var(--game-starcraft)',
    officialUrl: 'https://archon-studio.com',
    webcam: false,
    pack: false,
  },
  STARGRAVE: {
    category: 'minis',
    label: 'Stargrave',
    shortLabel: 'Stargrave',
    glyph: 'ship',
    brandVar: 'var(--game-stargrave)',
    officialUrl: 'https://www.ospreypublishing.com/stargrave',
    webcam: false,
    pack: false,
  },
  STAR_WARS_LEGION: {
    category: 'minis',
    label: 'Star Wars: Legion',
    shortLabel: 'SW: Legion',
    glyph: 'squad',
    brandVar: 'var(--game-star-wars-legion)',
    officialUrl: 'https://www.atomicmassgames.com',
    webcam: false,
    pack: false,
  },
  KAPOW: {
    category: 'dice',
    label: 'Kapow!',
    shortLabel: 'Kapow!',
    glyph: 'impact',
    brandVar: 'var(--game-kapow)',
    officialUrl: 'https://www.wisewizardgames.com',
    webcam: false,
    pack: false,
  },
  MARVEL_DICE_MASTERS: {
    category: 'dice',
    label: 'Marvel Dice Masters',
    shortLabel: 'Dice Masters',
    glyph: 'dicebag',
    brandVar: 'var(--game-dice-masters)',
    officialUrl: 'https://wizkids.com/dicemasters/',
    webcam: false,
    pack: false,
  },
  SUMMONER_WARS_2E: {
    category: 'dice',
    label: 'Summoner Wars (Second Edition)',
    shortLabel: 'Summoner Wars',
    glyph: 'gate',
    brandVar: 'var(--game-summoner-wars)',
    officialUrl: 'https://www.plaidhatgames.com',
    webcam: false,
    pack: false,
  },
  SKULK_HOLLOW: {
    category: 'dice',
    label: 'Skulk Hollow',
    shortLabel: 'Skulk Hollow',
    glyph: 'colossus',
    brandVar: 'var(--game-skulk-hollow)',
    officialUrl: 'https://www.pencilfirstgames.com',
    webcam: false,
    pack: false,
  },
  UNMATCHED: {
    category: 'dice',
    label: 'Unmatched',
    shortLabel: 'Unmatched',
    glyph: 'clash',
    brandVar: 'var(--game-unmatched)',
    officialUrl: 'https://restorationgames.com',
    webcam: false,
    pack: false,
  },
  OTHER: {
    category: 'none',
    label: 'Other',
    shortLabel: 'Other',
    glyph: 'mini',
    brandVar: 'var(--game-other)',
    officialUrl: '',
    webcam: false,
    pack: false,
  },
};

/**
 * The one place where unchecked values meet the table. The functions below rely on getting
 * undefined for anything that isn't a game, and each adds its own default.
 */
function entryOf(gameType: unknown): GameCatalogEntry | undefined {
  // `ownValue` is used instead of an index because names like "toString" exist on every object and
  // would otherwise return something that isn't an entry.
  return ownValue(TABLE, gameType);
}

/** The full name of a game. Other values are returned unchanged. */
export function gameLabel<T>(gameType: T): string | T {
  // "MTG" gives "Magic: The Gathering", while "mtg" or null comes back as it is. The result is
  // therefore only sure to be a string if the argument was one.
  return entryOf(gameType)?.label ?? gameType;
}

/**
 * False has two meanings here: a known game that is played in person, or a value that isn't a
 * game. `ratingSurface` needs the difference and calls `isGameType` as well.
 */
export function isWebcamGame(gameType: unknown): boolean {
  return entryOf(gameType)?.webcam ?? false;
}

/**
 * Null means that the value isn't a game. `OTHER` is a known game and gives "none", so a check for
 * null alone doesn't exclude it.
 */
export function gameCategory(gameType: unknown): GameCategory | null {
  return entryOf(gameType)?.category ?? null;
}

/** Dice games without heroes, drafts and webcam rooms. */
export function isOtherDiceBattler(gameType: unknown): boolean {
  // Dice Throne has the category "dice" as well, so it has to be excluded by its heroes. Unknown
  // values have the category null and give false.
  return !hasHeroes(gameType) && gameCategory(gameType) === 'dice';
}
