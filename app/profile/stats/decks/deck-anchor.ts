import { type DeckStartKind, deckStartLabel } from '#shared/cards/deck-rules';

/** The health or life with which the card starts the game. */
export function anchorValueText(kind: DeckStartKind, value: number | null | undefined): string | null {
  if (value == null) return null;
  return kind === 'base' ? `${value} HP` : `Life ${value}`;
}

/** The starting card of a deck: "Base: Harbour · 30 HP". */
export function anchorLine(kind: DeckStartKind, name: string, value: number | null | undefined): string {
  return [`${deckStartLabel(kind)}: ${name}`, anchorValueText(kind, value)].filter(Boolean).join(' · ');
}
