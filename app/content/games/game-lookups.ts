import { TABLE } from '#shared/games/catalog';
import { ownValue } from '#shared/lib/records';
import { GAME_NAMES } from './game-names';

/** The publisher's page of the game, or null when there is none that is safe to open. */
export function officialSiteUrl(gameType: string): string | null {
  const url = ownValue(TABLE, gameType)?.officialUrl ?? '';
  return URL.canParse(url) && new URL(url).protocol === 'https:' ? url : null;
}

/** A game that this version doesn't know goes by its key. */
export function gameDisplayName(gameType: string): string {
  return ownValue(GAME_NAMES, gameType) ?? gameType;
}
