import { useMemo } from 'react';
import { HERO_TIERS, type HeroTier } from '#shared/codex/hero-tiers';
import { ownValue } from '#shared/lib/records';
import { useHeroContentStore } from '../../content/heroes/hero-content-store';
import { ALL_HEROES } from '../../content/heroes/hero-list';
import type { useProfileStore } from '../../core/profile/profile-store';

/** A hero that can be chosen. A pack may contain sets and archetypes that this version doesn't know. */
export interface PickableHero {
  slug: string;
  name: string;
  set: string;
  archetype: string;
  difficulty: number;
  tier: HeroTier;
  unreleased?: true;
}

const NONE: readonly string[] = [];

/** A selector for `useProfileStore`: the player's saved heroes, without unsaved changes. */
export const savedHeroes = ({
  profile,
  savedCollection,
}: ReturnType<typeof useProfileStore.getState>): readonly string[] =>
  savedCollection ?? profile?.collection ?? NONE;

/** The heroes of the installed pack, or a built-in list without it. */
export function useHeroList(): readonly PickableHero[] {
  const roster = useHeroContentStore((store) => store.roster);
  return useMemo(
    () =>
      roster.length === 0
        ? ALL_HEROES
        : roster.map(({ unreleased, ...hero }) => ({
            ...hero,
            tier: ownValue(HERO_TIERS, hero.slug) ?? 'C',
            ...(unreleased && { unreleased: true as const }),
          })),
    [roster],
  );
}

/** Slug → hero, for all known heroes. */
export function useHeroBySlug(): ReadonlyMap<string, PickableHero> {
  const heroes = useHeroList();
  return useMemo(
    () => new Map([...ALL_HEROES, ...heroes].map((hero: PickableHero) => [hero.slug, hero])),
    [heroes],
  );
}

export function useHeroNames(): ReadonlyMap<string, string> {
  const heroes = useHeroBySlug();
  return useMemo(() => new Map([...heroes].map(([slug, { name }]) => [slug, name])), [heroes]);
}
