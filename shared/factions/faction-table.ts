/*
 * Lists the factions that players can choose in each game, with the game's label for that choice
 * and a prefix for its keys. The tables are plain constants indexed by game type, and the lookups
 * in `factions.ts` read both: the first supplies the list, label and name, the second the start of
 * the key. A game with factions needs an entry in both tables, which the types enforce.
 */
import type { GameType } from '#shared/games/game-types';

/** The equivalent of a hero in miniatures games. Slugs are only unique within a game. */
export interface MinisFaction {
  /**
   * Compared exactly, including case, so 'South' doesn't match 'south'. It must stay unique within
   * its game, because `factionName` returns the first match. It is also the end of the key from
   * `factionKey`, so a changed slug means a changed key.
   */
  slug: string;
  /**
   * Text for display, which can differ from the slug: 'south' is named 'Southern MILICIA'.
   * Changing it affects no key.
   */
  name: string;
}

/**
 * The choice that one game offers. The word for it varies: STARGRAVE has a 'Background', UNMATCHED
 * a 'Fighter' and SKULK_HOLLOW a 'Side'.
 */
export interface MinisFactionSet {
  /** The game's word for a faction. */
  pickLabel: string;
  /**
   * The lookups don't sort, so the order written in the table is the order that callers get.
   */
  factions: readonly MinisFaction[];
}

/**
 * Keeps the table to one line per faction. The argument order matters: both are strings, so the
 * compiler wouldn't notice swapped values.
 */
export function factionRow(slug: string, name: string): MinisFaction {
  return { slug, name };
}

/**
 * `satisfies` checks that each key is a game type and each value a faction set, but keeps the
 * exact keys. With a type annotation instead, `FactionGame` would cover every game type, and the
 * prefixes below would need entries for games without factions. The same slug may occur in two
 * games: 'mercenaries' belongs to both ALPHA_STRIKE and STAR_WARS_LEGION.
 */
export const MINIS_FACTIONS = {
  ALPHA_STRIKE: {
    pickLabel: 'Faction',
    factions: [
      factionRow('federated-suns', 'Federated Suns'),
      factionRow('lyran-commonwealth', 'Lyran Commonwealth'),
      factionRow('draconis-combine', 'Draconis Combine'),
      factionRow('capellan-confederation', 'Capellan Confederation'),
      factionRow('free-worlds-league', 'Free Worlds League'),
      factionRow('comstar', 'ComStar'),
      factionRow('word-of-blake', 'Word of Blake'),
      factionRow('republic-of-the-sphere', 'Republic of the Sphere'),
      factionRow('mercenaries', 'Mercenaries'),
      factionRow('periphery', 'Periphery'),
      factionRow('clan-wolf', 'Clan Wolf'),
      factionRow('clan-jade-falcon', 'Clan Jade Falcon'),
      factionRow('clan-ghost-bear', 'Clan Ghost Bear'),
      factionRow('clan-smoke-jaguar', 'Clan Smoke Jaguar'),
      factionRow('clan-nova-cat', 'Clan Nova Cat'),
      factionRow('clan-sea-fox', 'Clan Sea Fox (Diamond Shark)'),
      factionRow('clan-hells-horses', "Clan Hell's Horses"),
      factionRow('clan-snow-raven', 'Clan Snow Raven'),
      factionRow('other-clan', 'Other Clan'),
    ],
  },
  HEAVY_GEAR_BLITZ: {
    pickLabel: 'Faction',
    factions: [
      factionRow('north', 'Northern Guard'),
      factionRow('south', 'Southern MILICIA'),
      factionRow('peace-river', 'Peace River'),
      factionRow('nucoal', 'NuCoal'),
      factionRow('leagueless', 'Leagueless'),
      factionRow('black-talons', 'Black Talons'),
      factionRow('caprice', 'Caprice'),
      factionRow('utopia', 'Utopia'),
      factionRow('eden', 'Eden'),
      factionRow('cef', 'Colonial Expeditionary Force (CEF)'),
    ],
  },
  WARHAMMER_40K: {
    pickLabel: 'Faction',
    factions: [
      factionRow('space-marines', 'Space Marines'),
      factionRow('blood-angels', 'Blood Angels'),
      factionRow('dark-angels', 'Dark Angels'),
      factionRow('space-wolves', 'Space Wolves'),
      factionRow('black-templars', 'Black Templars'),
      factionRow('deathwatch', 'Deathwatch'),
      factionRow('grey-knights', 'Grey Knights'),
      factionRow('adepta-sororitas', 'Adepta Sororitas'),
      factionRow('adeptus-custodes', 'Adeptus Custodes'),
      factionRow('adeptus-mechanicus', 'Adeptus Mechanicus'),
      factionRow('astra-militarum', 'Astra Militarum'),
      factionRow('imperial-knights', 'Imperial Knights'),
      factionRow('imperial-agents', 'Imperial Agents'),
      factionRow('chaos-space-marines', 'Chaos Space Marines'),
      factionRow('death-guard', 'Death Guard'),
      factionRow('thousand-sons', 'Thousand Sons'),
      factionRow('world-eaters', 'World Eaters'),
      factionRow('emperors-children', "Emperor's Children"),
      factionRow('chaos-daemons', 'Chaos Daemons'),
      factionRow('chaos-knights', 'Chaos Knights'),
      factionRow('aeldari', 'Aeldari'),
      factionRow('drukhari', 'Drukhari'),
      factionRow('necrons', 'Necrons'),
      factionRow('orks', 'Orks'),
      factionRow('tau-empire', "T'au Empire"),
      factionRow('tyranids', 'Tyranids'),
      factionRow('genestealer-cults', 'Genestealer Cults'),
      factionRow('leagues-of-votann', 'Leagues of Votann'),
    ],
  },
  STARCRAFT_TMG: {
    pickLabel: 'Faction',
    factions: [factionRow('terran', 'Terran'), factionRow('zerg', 'Zerg'), factionRow('protoss', 'Protoss')],
  },
  STARGRAVE: {
    pickLabel: 'Background',
    factions: [
      factionRow('biomorph', 'Biomorph'),
      factionRow('cyberneticist', 'Cyberneticist'),
      factionRow('mystic', 'Mystic'),
      factionRow('psionicist', 'Psionicist'),
      factionRow('robotics-expert', 'Robotics Expert'),
      factionRow('rogue', 'Rogue'),
      factionRow('tekker', 'Tekker'),
      factionRow('veteran', 'Veteran'),
    ],
  },
  STAR_WARS_LEGION: {
    pickLabel: 'Faction',
    factions: [
      factionRow('galactic-empire', 'Galactic Empire'),
      factionRow('rebel-alliance', 'Rebel Alliance'),
      factionRow('galactic-republic', 'Galactic Republic'),
      factionRow('separatist-alliance', 'Separatist Alliance'),
      factionRow('mercenaries', 'Mercenaries'),
    ],
  },
  UNMATCHED: {
    pickLabel: 'Fighter',
    factions: [
      factionRow('king-arthur', 'King Arthur'),
      factionRow('alice', 'Alice'),
      factionRow('medusa', 'Medusa'),
      factionRow('sinbad', 'Sinbad'),
    ],
  },
  SUMMONER_WARS_2E: {
    pickLabel: 'Faction',
    factions: [
      factionRow('vanguards', 'The Vanguards'),
      factionRow('savannah-elves', 'Savannah Elves'),
      factionRow('polar-dwarves', 'Polar Dwarves'),
      factionRow('cave-goblins', 'Cave Goblins'),
      factionRow('breakers', 'Breakers'),
      factionRow('fallen-kingdom', 'Fallen Kingdom'),
    ],
  },
  KAPOW: {
    pickLabel: 'Character',
    factions: [
      factionRow('tough-nut', 'Tough Nut'),
      factionRow('elusivity', 'Elusivity'),
      factionRow('time-out', 'Time Out'),
      factionRow('victor-kane', 'Victor Kane'),
      factionRow('coquette', 'Coquette'),
      factionRow('spoiler-alert', 'Spoiler Alert'),
    ],
  },
  SKULK_HOLLOW: {
    pickLabel: 'Side',
    factions: [factionRow('guardian', 'Guardian'), factionRow('foxen-heroes', 'Foxen Heroes')],
  },
} satisfies Partial<Record<GameType, MinisFactionSet>>;

/**
 * Exactly the games listed above. As the prefix table is a full record over this type, a game
 * added above without a prefix is a compile error. A prefix can't be derived from the game type:
 * SUMMONER_WARS_2E uses 'summoner-wars'. Slugs contain hyphens, so no prefix may continue another
 * after a hyphen, or keys could collide: 'a' with 'b-c' and 'a-b' with 'c' both give 'a-b-c'.
 */
export type FactionGame = keyof typeof MINIS_FACTIONS;

/** Prefixes for `factionKey`. */
export const MINIS_GAME_SLUGS: Readonly<Record<FactionGame, string>> = {
  ALPHA_STRIKE: 'alpha-strike',
  HEAVY_GEAR_BLITZ: 'heavy-gear-blitz',
  WARHAMMER_40K: 'warhammer-40k',
  STARCRAFT_TMG: 'starcraft-tmg',
  STARGRAVE: 'stargrave',
  STAR_WARS_LEGION: 'star-wars-legion',
  UNMATCHED: 'unmatched',
  SUMMONER_WARS_2E: 'summoner-wars',
  KAPOW: 'kapow',
  SKULK_HOLLOW: 'skulk-hollow',
};
