import { useHeroContentStore } from '../hero-content-store';
import { ALL_HEROES } from '../hero-list';
import type { HeroRosterEntry } from '../hero-roster';
import { useHeroContent } from '../use-hero-content';

export type CollectibleHero = Pick<HeroRosterEntry, 'slug' | 'name' | 'set'>;

/** All heroes that a player can own: those of the pack, or a built-in list without a pack. */
export function useCollectibleHeroes(): readonly CollectibleHero[] {
  useHeroContent();
  const roster = useHeroContentStore((store) => store.roster);
  return roster.length > 0 ? roster : ALL_HEROES;
}
