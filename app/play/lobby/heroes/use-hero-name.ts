import { useHeroNames } from '../../roster/heroes';

/** The name of a hero, or the slug of one that is unknown; null for none. */
export function useHeroName(slug: string | null | undefined): string | null {
  const names = useHeroNames();
  return slug ? (names.get(slug) ?? slug) : null;
}
