import type { TcgCard, TcgFacet } from '#shared/api/cards';
import type { Chance } from '../../../core/chance';

/** A card without its place in a set. */
export type CardDraft = Omit<TcgCard, 'id' | 'set' | 'number' | 'image' | 'artist'>;

export type MakeCard = (chance: Chance) => CardDraft;

/** Something that cards can be narrowed down by: what they have in the field that its id names. */
export type FacetSpec = Pick<TcgFacet, 'label' | 'kind'> & { id: keyof TcgCard };

/** How the cards of a game are made up. */
export interface CardGame {
  sets: number;
  facets: readonly FacetSpec[];
  make: MakeCard;
}
