import type { HeroRecord } from '#shared/api/hero-files';
import { useHeroContentStore } from '../../content/heroes/hero-content-store';

/** What the installed pack says of a hero, if it knows them. */
export function useHeroRecord(slug: string | undefined): HeroRecord | undefined {
  return useHeroContentStore((store) => store.characters.find(({ id }) => id === slug));
}
