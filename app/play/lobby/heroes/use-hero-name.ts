import { excerpt } from '#shared/lib/texts';
import { useHeroNames } from '../../roster/heroes';

/** The service may not validate slugs, so an unknown one could be a long text. */
const UNKNOWN_NAME_MAX = 40;

/** The name of a hero, or the slug if the hero is unknown. Null without a slug. */
export function useHeroName(slug: string | null | undefined): string | null {
  const names = useHeroNames();
  return slug ? (names.get(slug) ?? excerpt(slug, UNKNOWN_NAME_MAX)) : null;
}
