import { TABLE } from '#shared/games/catalog';
import { ownValue } from '#shared/lib/records';
import { GAME_NAMES } from './game-names';

/** The publisher's website for the game, or null if there is no https URL. */
export function officialSiteUrl(gameType: string): string | null {
  const url = ownValue(TABLE, gameType)?.officialUrl ?? '';
  return URL.canParse(url) && new URL(url).protocol === 'https:' ? url : null;
}

/** The name of the game, or its key if this version doesn't know it. */
export function gameDisplayName(gameType: string): string {
  return ownValue(GAME_NAMES, gameType) ?? gameType;
}
