/*
 * Draws the arenas and traits, the epic action and the rules text of a card, in that order.
 */
import type { SwuCardModel, SwuFace } from '#shared/cards/swu-card';
import { CardRulesText } from './card-rules-text';
import './swu-card-body.css';

interface SwuCardBodyProps {
  /**
   * The arenas and traits come from here and stay the same when the card is turned over; the texts
   * come from `face`.
   */
  model: SwuCardModel;
  /** The visible side. */
  face: SwuFace;
  color: string;
}

export function SwuCardBody({ model: { arena, traits }, face, color }: SwuCardBodyProps) {
  // The sum is compared with 0 because React would print a bare 0.
  return (
    <>
      {arena.length + traits.length > 0 && (
        <p className="qlmr-swu__row">
          {arena.map((name) => (
            <span key={name} className="qlmr-swu__arena">
              {name}
            </span>
          ))}
          {traits.map((name) => (
            <span key={name} className="qlmr-swu__trait">
              {name}
            </span>
          ))}
        </p>
      )}
      {face.epicAction && <p className="qlmr-swu__epic">{face.epicAction}</p>}
      <CardRulesText text={face.text} color={color} game="swu" />
    </>
  );
}
