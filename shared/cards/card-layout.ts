import { isRecord, ownValue } from '#shared/lib/records';
import { cardFieldText } from './card-fields';
import { CARD_LAYOUTS, type CardRegion, type CornerField } from './card-layout-table';
import { type CardGameKey, cardGameKey } from './game-keys';

export interface CardLayout {
  gameKey: CardGameKey;
  /** Variant from `CARD_LAYOUTS`, or "". */
  variant: string;
  artShare: number;
  topLeft: CornerField[];
  topRight: CornerField[];
  regions: CardRegion[];
  orientation: 'portrait' | 'landscape';
  /** Width divided by height, in the card's own orientation. */
  ratio: number;
}

export function cardLayout(card: unknown, game: unknown): CardLayout {
  const { type, orientation } = isRecord(card) ? card : {};
  const gameKey = cardGameKey(game);
  const spec = CARD_LAYOUTS[gameKey];
  const typeText = cardFieldText(type).toLowerCase();
  const override = spec.overrides?.find(({ types }) => types.some((word) => typeText.includes(word)));

  const stated = cardFieldText(orientation);
  const isLandscape = stated === 'landscape' || (stated !== 'portrait' && override?.landscape === true);
  // The art share of a landscape variant only applies to cards that are actually landscape.
  const artShare = override && (isLandscape || !override.landscape) ? override.artShare : spec.artShare;
  return {
    gameKey,
    variant: override?.variant ?? '',
    artShare,
    topLeft: [...spec.topLeft],
    topRight: [...spec.topRight],
    regions: [...(override?.regions ?? spec.regions)],
    orientation: isLandscape ? 'landscape' : 'portrait',
    ratio: isLandscape ? 1 / spec.ratio : spec.ratio,
  };
}

/** Kind of stat pill → the corner field with the same information. */
const CORNER_OF_PILL: Readonly<Record<string, CornerField>> = {
  cost: 'cost',
  energy: 'cost',
  power: 'power',
};

/** Whether a top corner already shows what this kind of stat pill would. */
export function layoutHasField({ topLeft, topRight }: CardLayout, kind: string): boolean {
  const field = ownValue(CORNER_OF_PILL, kind);
  return field !== undefined && [...topLeft, ...topRight].includes(field);
}
