import { excerpt } from '#shared/lib/texts';
import { useHeroNames } from '../../roster/heroes';

/** Any text may come as a slug from a lobby whose service doesn't check it. */
const UNKNOWN_NAME_MAX = 40;

/** The name of a hero, or the slug of one that is unknown; null for none. */
export function useHeroName(slug: string | null | undefined): string | null {
  const names = useHeroNames();
  return slug ? (names.get(slug) ?? excerpt(slug, UNKNOWN_NAME_MAX)) : null;
}
