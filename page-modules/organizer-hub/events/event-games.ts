import type { GameType } from '#shared/games/game-types';
import { shopGameType } from '#shared/shops/shop-games';
import { canonicalGameSlug, shopGameOptions } from './event-rules';

const OTHER_GAMES = 'Other Board Games';

/** The games to choose from. The event's current game is always included, even if the shop spells it differently. */
export function eventGameOptions(current: string): { value: string; label: string }[] {
  const options = [...shopGameOptions()];
  if (options.some(({ value }) => value === current)) return options;
  const slug = canonicalGameSlug(current);
  const same = options.findLastIndex(({ value }) => canonicalGameSlug(value) === slug);
  const own = { value: current, label: current };
  return same < 0 ? [...options, own] : options.with(same, own);
}

export function isDiceThroneGame(game: string): boolean {
  return shopGameType(canonicalGameSlug(game)) === 'DICE_THRONE';
}

export function isOtherBoardGame(game: string): boolean {
  return canonicalGameSlug(game) === canonicalGameSlug(OTHER_GAMES);
}

/** The tournament type for a game, or null if it can't have one. Other board games need custom tournaments. */
export function tournamentGameType(game: string, allowsCustom: boolean): GameType | null {
  return shopGameType(canonicalGameSlug(game)) ?? (allowsCustom && isOtherBoardGame(game) ? 'OTHER' : null);
}
