import { filledText, id, list, orNull, type Read, record, text } from '#shared/lib/reading';

/** GET `/api/encyclopedia/characters/<slug>` */
export const HeroPage = record({
  /** Image paths, found in the hero's pack or on the service. */
  assets: orNull(record({ portrait: text })),
});
export type HeroPage = Read<typeof HeroPage>;
export type HeroAssets = NonNullable<HeroPage['assets']>;

/** GET `/api/encyclopedia/names` */
export const HeroNames = record({ names: list(record({ slug: id, name: text })) });
export type HeroNames = Read<typeof HeroNames>;

const banCard = record({
  name: filledText,
  /** "" for cards that every hero can use. */
  heroName: text,
  description: text,
});
export type FoundBanCard = Read<typeof banCard>;

/** GET `/api/encyclopedia/cards/search?q=<words>&limit=<number>` */
export const FoundBanCards = record({ cards: list(banCard) });
export type FoundBanCards = Read<typeof FoundBanCards>;

/** GET `/api/encyclopedia/cards`: all cards. */
export const CardList = record({
  cards: list(record({ id, name: filledText, characterName: text, description: text })),
});
export type CardList = Read<typeof CardList>;
