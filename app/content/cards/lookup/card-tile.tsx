/*
 * Draws a card as a button that opens it, with its picture or, failing that, a text rendering.
 * Assistive technology gets the name and the pinned state from one visually separate label, so the
 * face and the band are hidden from it to avoid repetition.
 */
import type { TcgCard } from '#shared/api/cards';
import { cardLayout } from '#shared/cards/card-layout';
import { classNames } from '#shared/lib/class-names';
import type { CardGameType } from '../faces/card-drawing';
import { CardFace } from '../faces/card-face';
import type { CardFaceSpec } from '../faces/card-picture';
import { useCardPicture } from '../faces/use-card-picture';
import './card-tile.css';

interface CardTileProps {
  card: TcgCard;
  face: CardFaceSpec;
  gameType: CardGameType;
  accent: 'cyan' | 'magenta';
  pinned: boolean;
  onOpen: () => void;
}

export function CardTile({ card, face, gameType, accent, pinned, onOpen }: CardTileProps) {
  const picture = useCardPicture(face);
  // A picture follows the card's own orientation, a text face the computed layout. The value can
  // therefore change when a picture fails to load.
  const { orientation } = picture ? card : cardLayout(card, gameType);
  return (
    <button
      type="button"
      className={classNames('qlmr-cardtile', pinned && 'is-pinned')}
      data-accent={accent}
      data-orientation={orientation}
      title={card.name}
      onClick={onOpen}
    >
      <span className="qlmr-cardtile__face" aria-hidden="true">
        {picture ? <img {...picture} alt="" loading="lazy" /> : <CardFace card={card} gameType={gameType} />}
      </span>
      <span className="qlmr-unseen">{pinned ? `${card.name} (pinned)` : card.name}</span>
      {pinned && (
        <span className="qlmr-cardtile__band" aria-hidden="true">
          Pinned
        </span>
      )}
    </button>
  );
}
