/*
 * Shows one card large in a modal, with its face and its facts. The card comes in as a prop, while
 * closing and stepping are left to the card browser store: a step changes the store's selected
 * card, which `CardBrowser` passes back in as the new `card`. The position and the ability to step
 * depend on the cards loaded so far, not on the total of the search.
 */
import type { ReactNode } from 'react';
import type { TcgCard } from '#shared/api/cards';
import { identityLabel } from '#shared/cards/identities';
import { classNames } from '#shared/lib/class-names';
import { ModalOverlay } from '../../../core/kit/overlays/modal-overlay';
import { gameTypeForTcgSlug } from '../../cards/catalog/tcg-slugs';
import { CardCredit } from '../../cards/faces/card-credit';
import type { CardGameType } from '../../cards/faces/card-drawing';
import { cardFaceFor } from '../../cards/faces/card-picture';
import { CardRulesText } from '../../cards/faces/card-rules-text';
import { CostText } from '../../cards/faces/symbols';
import { useCardBrowserStore } from './card-browser-store';
import { CardImage } from './card-image';
import { cardTileShape } from './card-tile-shape';
import './card-detail-overlay.css';

interface CardDetailOverlayProps {
  card: TcgCard;
  /** The game's name in the card catalog. */
  game: string;
  gameLabel: string;
}

/** A large view of a card, from which the player can step to the next one. */
export function CardDetailOverlay({ card, game, gameLabel }: CardDetailOverlayProps) {
  const cards = useCardBrowserStore((store) => store.cards);
  // Needs no subscription, because the store's code changes its state fields but not its actions.
  const { closeCard, stepCard } = useCardBrowserStore.getState();
  const gameType = gameTypeForTcgSlug(game);
  const face = cardFaceFor(game, card);
  const { isLandscape, ratio } = cardTileShape(card, face, gameType);
  // The fixed aspect ratio, the artist's name and the separate rules text are for pictures alone.
  // Other kinds of face go without them.
  const isPicture = face.kind === 'image';
  return (
    <ModalOverlay
      ariaLabel={`${card.name} card detail`}
      className={classNames('qlmr-overlay__panel', 'qlmr-codexdetail', isLandscape && 'is-landscape')}
      onClose={closeCard}
      onStep={cards.length > 1 ? stepCard : undefined}
      position={{ index: cards.findIndex(({ id }) => id === card.id), count: cards.length }}
    >
      <div className="qlmr-codexdetail__columns">
        <div className="qlmr-codexdetail__face">
          <div style={isPicture ? { aspectRatio: ratio } : undefined}>
            <CardImage {...{ face, card, gameType }} variant="full" />
          </div>
          <CardCredit artist={isPicture ? card.artist : undefined} gameType={gameType} />
        </div>
        <div className="qlmr-codexdetail__facts">
          <h2>{card.name}</h2>
          <p>{gameLabel}</p>
          <CardFields card={card} gameType={gameType} />
          {isPicture && card.text && (
            <div className="qlmr-codexdetail__text">
              <CardRulesText text={card.text} color="var(--cyan)" game={gameType} />
            </div>
          )}
        </div>
      </div>
    </ModalOverlay>
  );
}

function CardFields({ card, gameType }: { card: TcgCard; gameType: CardGameType }) {
  // The defaults spare the checks below a test for `undefined`. `cost` is compared with an empty
  // string and not tested for truth, so that a cost of 0 would still get its tile.
  const { set, number, rarity, type, cost = '', colors = [], subtypes = [] } = card;
  // Accepts a single color as well as a list: "Ruby" and ["Ruby"] both become ["Ruby"] before the
  // labels are looked up.
  const colorNames = [colors].flat().map((color) => identityLabel(gameType, color));
  return (
    <dl className="qlmr-codexdetail__fields">
      <CardFieldTile label="Set" value={set} />
      <CardFieldTile label="Number" value={number ?? '—'} />
      {rarity && <CardFieldTile label="Rarity" value={rarity} />}
      {type && <CardFieldTile label="Type" value={type} />}
      {cost !== '' && <CardFieldTile label="Cost" value={<CostText value={cost} />} />}
      {colorNames.length > 0 && <CardFieldTile label="Colors" value={colorNames.join(', ')} />}
      {subtypes.length > 0 && <CardFieldTile label="Subtypes" value={subtypes.join(', ')} />}
    </dl>
  );
}

function CardFieldTile({ label, value }: { label: string; value: ReactNode }) {
  return (
    <div>
      <dt>{label}</dt>
      <dd>{value}</dd>
    </div>
  );
}
