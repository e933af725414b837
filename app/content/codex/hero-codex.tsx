import { useEffect } from 'react';
import { SegmentedControl } from '../../core/kit/choices/segmented-control';
import { useHeroTierStore } from '../heroes/hero-tier-store';
import { useHeroContent } from '../heroes/use-hero-content';
import { HeroBrowser } from './heroes/hero-browser';
import { HeroTierList } from './tier-list/hero-tier-list';
import type { CodexQuery } from './use-codex-query';

const HERO_VIEWS = [
  { value: 'heroes', label: 'Heroes' },
  { value: 'tiers', label: 'Tier List' },
] as const;

/** The heroes of Dice Throne, and how strong players hold them to be. */
export function HeroCodex({ query }: { query: CodexQuery }) {
  const { heroView, setHeroView, character, openHero, closeHero } = query;
  const content = useHeroContent();
  useEffect(() => void useHeroTierStore.getState().load(), []);
  return (
    <>
      <SegmentedControl
        className="qlmr-codex__views"
        options={HERO_VIEWS}
        value={heroView}
        onChange={setHeroView}
      />
      {heroView === 'tiers' ? (
        <HeroTierList onOpenHero={openHero} />
      ) : (
        <HeroBrowser content={content} selectedSlug={character} onSelect={openHero} onClose={closeHero} />
      )}
    </>
  );
}
