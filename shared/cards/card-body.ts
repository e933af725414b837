import { isRecord } from '#shared/lib/records';
import { cardGameKey } from './game-keys';
import { type PokemonCardModel, pokemonCardModel } from './pokemon-card';
import { type SwuCardModel, swuCardModel } from './swu-card';

export type CardBodyModel = PokemonCardModel | SwuCardModel;

/** The structured content of a card, or null for games whose cards only have a text. */
export function cardBodyModel(card: unknown, game: unknown): CardBodyModel | null {
  if (!isRecord(card)) return null;
  const key = cardGameKey(game);
  if (key === 'pokemon') return pokemonCardModel(card);
  return key === 'swu' ? swuCardModel(card) : null;
}
