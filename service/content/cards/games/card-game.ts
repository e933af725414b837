import type { TcgCard, TcgFacet } from '#shared/api/cards';
import type { Chance } from '../../../core/chance';

/** A generated card before it gets its place in a set. */
export type CardDraft = Omit<TcgCard, 'id' | 'set' | 'number' | 'image' | 'artist'>;

export type MakeCard = (chance: Chance) => CardDraft;

/** A filter for cards. Its `id` is the field of the card that it filters by. */
export type FacetSpec = Pick<TcgFacet, 'label' | 'kind'> & { id: keyof TcgCard };

/** The number of sets, the filters and the generator for the cards of a game. */
export interface CardGame {
  sets: number;
  facets: readonly FacetSpec[];
  make: MakeCard;
}
