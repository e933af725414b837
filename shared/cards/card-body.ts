import { isRecord } from '#shared/lib/records';
import { cardGameKey } from './game-keys';
import { type PokemonCardModel, pokemonCardModel } from './pokemon-card';
import { type SwuCardModel, swuCardModel } from './swu-card';

export type CardBodyModel = PokemonCardModel | SwuCardModel;

/** The body of a card of a game that has more to say than a text; null for all others. */
export function cardBodyModel(card: unknown, game: unknown): CardBodyModel | null {
  if (!isRecord(card)) return null;
  const key = cardGameKey(game);
  if (key === 'pokemon') return pokemonCardModel(card);
  return key === 'swu' ? swuCardModel(card) : null;
}
