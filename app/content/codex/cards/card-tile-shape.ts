import type { TcgCard } from '#shared/api/cards';
import { cardLayout } from '#shared/cards/card-layout';
import type { CardGameType } from '../../cards/faces/card-drawing';
import type { CardFaceSpec } from '../../cards/faces/card-picture';

/** The aspect ratio of pictures in landscape format. */
const LYING_PICTURE = 7 / 5;

/** The types of cards that are printed in landscape format. */
const LYING_TYPES = /leader|base|battlefield/i;

interface TileShape {
  isLandscape: boolean;
  /** Width divided by height. */
  ratio: number;
}

function isLandscapePrinting({ orientation, type = '' }: TcgCard): boolean {
  return orientation ? orientation === 'landscape' : LYING_TYPES.test(type);
}

export function cardTileShape(card: TcgCard, face: CardFaceSpec, gameType: CardGameType): TileShape {
  const layout = cardLayout(card, gameType);
  const isDrawnLying = layout.orientation === 'landscape';
  if (face.kind === 'text') return { isLandscape: isDrawnLying, ratio: layout.ratio };
  const isLandscape = isLandscapePrinting(card);
  return { isLandscape, ratio: isLandscape && !isDrawnLying ? LYING_PICTURE : layout.ratio };
}
