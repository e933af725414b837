import { isOneOf } from '#shared/lib/records';

/** "hero" is a mask; the others are backgrounds of a banner or a tile, drawn for one theme each. */
export const SILHOUETTE_VARIANTS = [
  'hero',
  'banner-dark',
  'banner-light',
  'tile-dark',
  'tile-light',
] as const;

export type SilhouetteVariant = (typeof SILHOUETTE_VARIANTS)[number];

const SLUG = /^[a-z0-9-]{1,64}$/;

/** The image's path under the server origin, or "" for what can be no hero or variant. */
export function heroSilhouettePath(slug: unknown, variant: unknown): string {
  if (typeof slug !== 'string' || !SLUG.test(slug) || !isOneOf(SILHOUETTE_VARIANTS, variant)) return '';
  return `/assets/extracted/characters/${slug}/silhouette/${variant}.svg`;
}
