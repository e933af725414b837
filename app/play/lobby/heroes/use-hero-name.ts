import { useHeroContentStore } from '../../../content/heroes/hero-content-store';

/** The name of a hero, or the slug while the roster doesn't hold it; null for none. */
export function useHeroName(slug: string | null | undefined): string | null {
  return useHeroContentStore(({ roster }) => {
    if (!slug) return null;
    return roster.find((hero) => hero.slug === slug)?.name ?? slug;
  });
}
