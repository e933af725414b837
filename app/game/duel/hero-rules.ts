import { useEffect } from 'react';
import { ownValue } from '#shared/lib/records';
import type { RulesTarget } from '#shared/rules/rules-site';
import { RULES_HERO_SLUGS } from '#shared/rules/rules-site-slugs';
import { useRulesPanelStore } from '../../content/rules/panel/rules-panel-store';

export function rulesTargetForHero(slug: string): RulesTarget {
  return ownValue(RULES_HERO_SLUGS, slug) === undefined
    ? { kind: 'section', id: 'heroes' }
    : { kind: 'hero', slug };
}

/** Opens the rules of the player's hero once per room. */
export function useAutoOpenHeroRules(roomCode: string, heroSlug: string): void {
  // biome-ignore lint/correctness/useExhaustiveDependencies: only once per room, so that the player can close the rules.
  useEffect(() => {
    if (heroSlug) useRulesPanelStore.getState().open(rulesTargetForHero(heroSlug));
  }, [roomCode, heroSlug === '']);
}
