import type { TcgCard } from '#shared/api/cards';
import { type CardFrameInfo, cardFrame } from '#shared/cards/card-frame';
import { cardImageMode } from '#shared/cards/sources';
import { STAND_IN_ORIGIN } from '../../../core/api/origin';
import { gameTypeForTcgSlug } from '../catalog/tcg-slugs';

/** The only server from which card pictures may be loaded. */
const CARD_IMAGE_ORIGIN = STAND_IN_ORIGIN ?? 'https://cards.scryfall.io';

/** Returns the URL if it is on that server and contains no unsafe characters, otherwise null. */
export function isCardImageServiceUrl(value = ''): string | null {
  const isPlain = value.startsWith(`${CARD_IMAGE_ORIGIN}/`) && !/[\s'"<>\\]/.test(value);
  if (!isPlain || !URL.canParse(value)) return null;
  return new URL(value).origin === CARD_IMAGE_ORIGIN ? value : null;
}

/** How to show a card: its picture, or rendered as text. */
export type CardFaceSpec = { kind: 'image'; src: string } | { kind: 'text'; placeholder: CardFrameInfo };

export function cardFaceFor(slug: string, card: TcgCard): CardFaceSpec {
  const gameType = gameTypeForTcgSlug(slug);
  const mayHotlink = cardImageMode(gameType) === 'hotlink-scryfall';
  const src = mayHotlink && isCardImageServiceUrl(card.scryfallImage);
  return src ? { kind: 'image', src } : { kind: 'text', placeholder: cardFrame(card, gameType) };
}
