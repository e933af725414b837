import { gameLabel } from '#shared/games/catalog';
import { type GameType, PLAYABLE_GAME_TYPES } from '#shared/games/game-types';
import { ownValue } from '#shared/lib/records';
import { foldText } from '#shared/lib/search';
import { textOf } from '#shared/lib/texts';

export const SHOP_GAMES_MAX = 50;
export const SHOP_GAME_NAME_MAX = 80;

/** The games to choose from in a shop's form. They are stored by name, because shops may add their own. */
export const SHOP_SUBMIT_GAME_OPTIONS: readonly { value: string; label: string }[] = [
  ...PLAYABLE_GAME_TYPES.map((type) => ({ value: gameLabel(type), label: gameLabel(type) })),
  { value: 'Other Board Games', label: 'Other board games' },
];

/** Slug used by events and calendars → the names that shops use for the game. */
const GAME_NAMES = {
  mtg: ['mtg', 'magic', 'magic: the gathering', 'magic the gathering'],
  pokemon: ['pokemon tcg', 'pokemon'],
  'one-piece': ['one piece tcg', 'one piece card game', 'one piece'],
  lorcana: ['lorcana', 'disney lorcana'],
  yugioh: ['yu-gi-oh', 'yu-gi-oh!', 'yugioh'],
  swu: ['star wars: unlimited', 'star wars unlimited', 'swu'],
  'dice-throne': ['dice throne'],
  riftbound: ['riftbound'],
  'alpha-strike': ['battletech: alpha strike', 'alpha strike'],
  'heavy-gear': ['heavy gear blitz', 'heavy gear'],
  'warhammer-40k': ['warhammer 40,000', 'warhammer 40000', 'warhammer 40k'],
  starcraft: ['starcraft: tabletop miniatures game', 'starcraft tmg', 'starcraft'],
  stargrave: ['stargrave'],
  'star-wars-legion': ['star wars: legion', 'star wars legion', 'sw: legion', 'sw legion'],
  kapow: ['kapow!', 'kapow'],
  'dice-masters': ['marvel dice masters', 'dice masters'],
  'summoner-wars': ['summoner wars (second edition)', 'summoner wars'],
  'skulk-hollow': ['skulk hollow'],
  unmatched: ['unmatched'],
} as const;

export const SHOP_GAME_ALIASES: Readonly<Record<string, string>> = Object.fromEntries(
  Object.entries(GAME_NAMES).flatMap(([slug, names]) => names.map((name) => [name, slug])),
);

/** The slug for any name of a game. Unknown names are returned in lower case and without accents. */
export function canonicalShopGame(name: unknown): string {
  const folded = foldText(textOf(name), 'NFD').trim();
  return ownValue(SHOP_GAME_ALIASES, folded) ?? folded;
}

/** The `GameType` for a name used by shops, or null. */
export function shopGameType(name: unknown): GameType | null {
  const slug = canonicalShopGame(name);
  return PLAYABLE_GAME_TYPES.find((type) => canonicalShopGame(gameLabel(type)) === slug) ?? null;
}
