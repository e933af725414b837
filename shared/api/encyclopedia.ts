import { orNull, type Read, record, text } from '#shared/lib/reading';

/** GET `/api/encyclopedia/characters/<slug>` */
export const HeroPage = record({
  /** Paths of pictures, which lie in the hero's pack or on the service. */
  assets: orNull(record({ portrait: text })),
});
export type HeroPage = Read<typeof HeroPage>;
export type HeroAssets = NonNullable<HeroPage['assets']>;
