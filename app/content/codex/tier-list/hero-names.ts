import { useHeroContentStore } from '../../heroes/hero-content-store';

/** The service rates heroes whom the installed pack may not know. */
export function useHeroName(slug: string): string {
  return useHeroContentStore(({ roster }) => roster.find((hero) => hero.slug === slug)?.name ?? slug);
}
