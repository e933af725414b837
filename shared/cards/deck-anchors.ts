import type { TcgCard } from '#shared/api/cards';
import type { DeckStartKind } from './deck-rules';

type AnchorCard = Pick<TcgCard, 'name' | 'subtitle' | 'hp' | 'cost'>;

/** The name of the card that sets a deck's start value, as it stands beside the deck. */
export function anchorCardName(kind: DeckStartKind, { name, subtitle }: AnchorCard): string {
  return kind === 'base' && subtitle ? `${name} (${subtitle})` : name;
}

/** With what the card lets its player start, or null when it doesn't tell. */
export function anchorCardValue(kind: DeckStartKind, { hp, cost }: AnchorCard): number | null {
  const value = Number(kind === 'base' ? hp : cost);
  return Number.isFinite(value) && value > 0 ? value : null;
}
