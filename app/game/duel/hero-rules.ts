import { useEffect } from 'react';
import { ownValue } from '#shared/lib/records';
import type { RulesTarget } from '#shared/rules/rules-site';
import { RULES_HERO_SLUGS } from '#shared/rules/rules-site-slugs';
import { storedPanelWidth } from '../../content/rules/panel/panel-width';
import { useRulesPanelStore } from '../../content/rules/panel/rules-panel-store';

export function rulesTargetForHero(slug: string): RulesTarget {
  return ownValue(RULES_HERO_SLUGS, slug) === undefined
    ? { kind: 'section', id: 'heroes' }
    : { kind: 'hero', slug };
}

/** Below that the table would lose its sides to the rules. */
const TABLE_WIDTH = 1152;

/** Opens the rules of the player's hero, once in each room, where there is room for both. */
export function useAutoOpenHeroRules(roomCode: string, heroSlug: string): void {
  // biome-ignore lint/correctness/useExhaustiveDependencies: closed in this room, the rules stay closed.
  useEffect(() => {
    const hasRoom = window.innerWidth - storedPanelWidth.read() >= TABLE_WIDTH;
    if (heroSlug && hasRoom) useRulesPanelStore.getState().open(rulesTargetForHero(heroSlug));
  }, [roomCode, heroSlug === '']);
}
