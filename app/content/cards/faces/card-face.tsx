/*
 * Draws a whole card by stacking the regions of its layout, and lets leader cards with a back be
 * turned over. The visible side is the sole state; with the card, the game and the variant it goes
 * into `cardDrawing`, whose result is handed to every region component. `regionShares` decides
 * which regions appear, in which order and how high they are.
 */
import { useState } from 'react';
import type { TcgCard } from '#shared/api/cards';
import { classNames } from '#shared/lib/class-names';
import { styleVariables } from '../../../core/kit/style-variables';
import { type CardGameType, type CardSide, cardDrawing, regionShares } from './card-drawing';
import { CARD_REGIONS } from './card-regions';
import './card-face.css';

interface CardFaceProps {
  card: TcgCard;
  gameType: CardGameType;
  variant?: 'tile' | 'full';
}

/** A card rendered as text, for cards without a picture. The key makes every card start with its front. */
export function CardFace(props: CardFaceProps) {
  return <TurnableFace key={props.card.id} {...props} />;
}

function TurnableFace({ card, gameType, variant = 'tile' }: CardFaceProps) {
  const [side, setSide] = useState<CardSide>('front');
  // Computed anew on each rendering, so a change of `side` reaches all the regions without further
  // state.
  const drawing = cardDrawing(card, gameType, side, variant === 'full');
  const { layout, body, frameColor, ink, isFull } = drawing;

  const face = (
    <div
      className={classNames('qlmr-cardface', `qlmr-cardface--${variant}`)}
      data-orientation={layout.orientation}
      style={{ ...styleVariables({ '--frame': frameColor, '--frame-ink': ink }), aspectRatio: layout.ratio }}
    >
      {regionShares(drawing).map(([region, share]) => {
        // JSX treats a lower-case name as an HTML element, so the component needs a capitalised
        // variable.
        const Region = CARD_REGIONS[region];
        const style = styleVariables({ '--share': String(share) });
        return (
          <div key={region} className={`qlmr-cardface__${region}`} style={style}>
            <Region {...drawing} />
          </div>
        );
      })}
    </div>
  );
  // The switch needs the large variant and a back. Without a back, `cardDrawing` would use the
  // front for both sides, and turning would change nothing.
  if (!isFull || body?.kind !== 'swu' || !body.back) return face;
  return (
    <div className="qlmr-cardface-sides">
      <SideSwitch side={side} onTurn={setSide} />
      {face}
    </div>
  );
}

const SIDES = [
  { side: 'front', label: 'Front' },
  { side: 'back', label: 'Deployed' },
] as const;

/**
 * Holds no state of its own: it marks the side it is given and reports the pressed one to
 * `TurnableFace`.
 */
function SideSwitch({ side: shown, onTurn }: { side: CardSide; onTurn: (side: CardSide) => void }) {
  return (
    <fieldset className="qlmr-cardface-sides__switch" aria-label="Leader side">
      {SIDES.map(({ side, label }) => (
        <button
          key={side}
          type="button"
          className="qlmr-btn qlmr-btn--sm"
          data-accent={side === shown ? 'cyan' : undefined}
          aria-pressed={side === shown}
          onClick={() => onTurn(side)}
        >
          {label}
        </button>
      ))}
    </fieldset>
  );
}
