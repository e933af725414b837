import { cardCreditLine, cardTrademarkNotice } from '#shared/cards/sources';
import type { CardGameType } from './card-drawing';
import './card-credit.css';

/** The artist, the trademark notice and the source of a card's data. */
export function CardCredit({ artist, gameType }: { artist?: string; gameType: CardGameType }) {
  const [credit, notice] = [cardCreditLine(gameType), cardTrademarkNotice(gameType)];
  if (!artist && !credit && !notice) return null;
  return (
    <p className="qlmr-card-credit">
      {artist && <i>Illustrated by {artist}</i>}
      {credit && <span>{credit}</span>}
      {notice && <span>{notice}</span>}
    </p>
  );
}
