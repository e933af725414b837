/*
 * Shows one card at reading size, as its picture or as a rendered text card, with the artist's
 * credit below a picture. A failed image load turns the picture into null, and the next render
 * switches to the text card.
 */
import type { TcgCard } from '#shared/api/cards';
import { CardCredit } from '../faces/card-credit';
import type { CardGameType } from '../faces/card-drawing';
import { CardFace } from '../faces/card-face';
import type { CardFaceSpec } from '../faces/card-picture';
import { useCardPicture } from '../faces/use-card-picture';
import './card-detail-face.css';

interface CardDetailFaceProps {
  card: TcgCard;
  face: CardFaceSpec;
  gameType: CardGameType;
}

/** A card in readable size. */
export function CardDetailFace({ card, face, gameType }: CardDetailFaceProps) {
  // Decides both the face and who shows the credit.
  const picture = useCardPicture(face);
  return (
    <div className="qlmr-carddetail">
      {picture ? (
        <img {...picture} alt={card.name} />
      ) : (
        <CardFace card={card} gameType={gameType} variant="full" />
      )}
      {/* A card rendered as text already contains the credit. */}
      <CardCredit artist={picture ? card.artist : undefined} gameType={gameType} />
    </div>
  );
}
