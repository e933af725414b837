import { GAME_TYPES, type GameType } from '#shared/games/game-types';
import { ownValue } from '#shared/lib/records';
import { TCG_GAME_SLUGS } from '../../games/game-packs';

/** The game that the card catalog calls so, or "". Links to the rules have a shorter name for one of them. */
export function gameTypeForTcgSlug(slug: string): GameType | '' {
  const name = slug === 'pokemon' ? TCG_GAME_SLUGS.POKEMON_TCG : slug;
  return GAME_TYPES.find((gameType) => ownValue<string>(TCG_GAME_SLUGS, gameType) === name) ?? '';
}
