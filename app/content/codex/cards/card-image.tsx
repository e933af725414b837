import type { TcgCard } from '#shared/api/cards';
import type { CardGameType } from '../../cards/faces/card-drawing';
import { CardFace } from '../../cards/faces/card-face';
import type { CardFaceSpec } from '../../cards/faces/card-picture';
import { useCardPicture } from '../../cards/faces/use-card-picture';

interface CardImageProps {
  face: CardFaceSpec;
  card: TcgCard;
  gameType: CardGameType;
  variant: 'tile' | 'full';
}

/** The picture of a card, or the card rendered as text if there is none. */
export function CardImage({ face, card, gameType, variant }: CardImageProps) {
  const picture = useCardPicture(face);
  if (!picture) return <CardFace card={card} gameType={gameType} variant={variant} />;
  return <img {...picture} className="qlmr-card-image" alt={card.name} loading="lazy" />;
}
