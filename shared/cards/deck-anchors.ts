import type { TcgCard } from '#shared/api/cards';
import type { DeckStartKind } from './deck-rules';

type AnchorCard = Pick<TcgCard, 'name' | 'subtitle' | 'hp' | 'cost'>;

/** The displayed name of the card that determines a deck's start value. */
export function anchorCardName(kind: DeckStartKind, { name, subtitle }: AnchorCard): string {
  return kind === 'base' && subtitle ? `${name} (${subtitle})` : name;
}

/** The start value, or null if the card doesn't have one. */
export function anchorCardValue(kind: DeckStartKind, { hp, cost }: AnchorCard): number | null {
  const value = Number(kind === 'base' ? hp : cost);
  return Number.isFinite(value) && value > 0 ? value : null;
}
