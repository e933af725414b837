import { cardCreditLine, cardTrademarkNotice } from '#shared/cards/sources';
import type { CardGameType } from './card-drawing';
import './card-credit.css';

/** Whose card it is, who drew it, and where its data comes from. */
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
