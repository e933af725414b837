import { useHeroContentStore } from '../../heroes/hero-content-store';

/** The hero's name, or the slug if the installed pack doesn't contain the hero. */
export function useHeroName(slug: string): string {
  return useHeroContentStore(({ roster }) => roster.find((hero) => hero.slug === slug)?.name ?? slug);
}
