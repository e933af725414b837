import { memo, useRef } from 'react';
import type { TcgCard } from '#shared/api/cards';
import { useIsNear } from '../../../core/dom/use-is-near';
import { gameTypeForTcgSlug } from '../../cards/catalog/tcg-slugs';
import { cardFaceFor } from '../../cards/faces/card-picture';
import { useCardBrowserStore } from './card-browser-store';
import { CardImage } from './card-image';
import { cardTileShape } from './card-tile-shape';
import './codex-card-tile.css';

interface CodexCardTileProps {
  card: TcgCard;
  /** The game's name in the card catalog. */
  game: string;
  /** False while the whole chunk is far outside the view: then the tile needs no observer. */
  isWatched: boolean;
}

/** A card in a list of up to thousands. Its content is only rendered in or near the view. */
export const CodexCardTile = memo(({ card, game, isWatched }: CodexCardTileProps) => {
  const frame = useRef<HTMLSpanElement>(null);
  const isNear = useIsNear(frame, { isWatched });
  const gameType = gameTypeForTcgSlug(game);
  const face = cardFaceFor(game, card);
  const { isLandscape, ratio } = cardTileShape(card, face, gameType);
  return (
    <button
      type="button"
      className="qlmr-codexcard"
      data-orientation={isLandscape ? 'landscape' : 'portrait'}
      title={card.name}
      onClick={() => useCardBrowserStore.getState().openCard(card)}
    >
      <span
        ref={frame}
        className="qlmr-codexcard__frame"
        data-kind={face.kind}
        style={{ aspectRatio: ratio }}
        aria-hidden="true"
      >
        {isNear && <CardImage {...{ face, card, gameType }} variant="tile" />}
      </span>
      <span className="qlmr-codexcard__name">{card.name}</span>
    </button>
  );
});
