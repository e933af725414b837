import { isOneOf } from '#shared/lib/records';

/** "hero" is a mask. The others are backgrounds for banners and tiles, one for each theme. */
export const SILHOUETTE_VARIANTS = [
  'hero',
  'banner-dark',
  'banner-light',
  'tile-dark',
  'tile-light',
] as const;

export type SilhouetteVariant = (typeof SILHOUETTE_VARIANTS)[number];

const SLUG = /^[a-z0-9-]{1,64}$/;

/** The path of the image on the server, or "" for an invalid slug or variant. */
export function heroSilhouettePath(slug: unknown, variant: unknown): string {
  if (typeof slug !== 'string' || !SLUG.test(slug) || !isOneOf(SILHOUETTE_VARIANTS, variant)) return '';
  return `/assets/extracted/characters/${slug}/silhouette/${variant}.svg`;
}
