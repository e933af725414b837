import { useHeroContentStore } from '../hero-content-store';
import { ALL_HEROES } from '../hero-list';
import type { HeroRosterEntry } from '../hero-roster';
import { useHeroContent } from '../use-hero-content';

export type CollectibleHero = Pick<HeroRosterEntry, 'slug' | 'name' | 'set'>;

/** Whom players may own: the heroes of the pack, or those that are known without one. */
export function useCollectibleHeroes(): readonly CollectibleHero[] {
  useHeroContent();
  const roster = useHeroContentStore((store) => store.roster);
  return roster.length > 0 ? roster : ALL_HEROES;
}
