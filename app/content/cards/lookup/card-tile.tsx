import type { TcgCard } from '#shared/api/cards';
import { cardLayout } from '#shared/cards/card-layout';
import { classNames } from '../../../core/kit/class-names';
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
  const { orientation } = picture ? card : cardLayout(card, gameType);
  return (
    <button
      type="button"
      className={classNames('qlmr-cardtile', pinned && 'is-pinned')}
      data-accent={accent}
      data-orientation={orientation}
      aria-label={pinned ? `${card.name} (pinned)` : card.name}
      title={card.name}
      onClick={onOpen}
    >
      {picture ? <img {...picture} alt="" loading="lazy" /> : <CardFace card={card} gameType={gameType} />}
      {pinned && <span className="qlmr-cardtile__band">Pinned</span>}
    </button>
  );
}
