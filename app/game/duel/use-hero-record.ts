import type { HeroRecord } from '#shared/api/hero-files';
import { useHeroContentStore } from '../../content/heroes/hero-content-store';

/** The hero's record in the installed pack; undefined if there is none. */
export function useHeroRecord(slug: string | undefined): HeroRecord | undefined {
  return useHeroContentStore((store) => store.characters.find(({ id }) => id === slug));
}
