import { GAME_TYPES, type GameType } from '#shared/games/game-types';
import { ownValue } from '#shared/lib/records';
import { TCG_GAME_SLUGS } from '../../games/game-packs';

/** The game with this name in the card catalog, or "". Also accepts "pokemon", which links to the rules use. */
export function gameTypeForTcgSlug(slug: string): GameType | '' {
  const name = slug === 'pokemon' ? TCG_GAME_SLUGS.POKEMON_TCG : slug;
  return GAME_TYPES.find((gameType) => ownValue<string>(TCG_GAME_SLUGS, gameType) === name) ?? '';
}
