/*
 * Lays out the given cards as tiles and marks the pinned ones. It keeps no state: the order, the
 * faces and the reaction to opening a tile come from the caller.
 */
import type { TcgCard } from '#shared/api/cards';
import type { CardGameType } from '../faces/card-drawing';
import type { CardFaceSpec } from '../faces/card-picture';
import { CardTile } from './card-tile';

/** The accent colour of the player's side of the table. */
export type LookupAccent = 'cyan' | 'magenta';

interface CardGridProps {
  cards: readonly TcgCard[];
  faceFor: (card: TcgCard) => CardFaceSpec;
  gameType: CardGameType;
  accent: LookupAccent;
  /**
   * Matched by id, so a catalog result counts as pinned even if it is a different object.
   */
  pins: readonly TcgCard[];
  onOpen: (card: TcgCard) => void;
}

export function CardGrid({ cards, faceFor, gameType, accent, pins, onOpen }: CardGridProps) {
  return (
    <div className="qlmr-lookup__grid">
      {cards.map((card) => (
        <CardTile
          key={card.id}
          {...{ card, gameType, accent }}
          face={faceFor(card)}
          pinned={pins.some(({ id }) => id === card.id)}
          onOpen={() => onOpen(card)}
        />
      ))}
    </div>
  );
}
