import { useEffect } from 'react';
import { useWhenBack } from '../../core/async/use-when-back';
import { SegmentedControl } from '../../core/kit/choices/segmented-control';
import { useHeroTierStore } from '../heroes/hero-tier-store';
import { useHeroContent } from '../heroes/use-hero-content';
import { HeroBrowser } from './heroes/hero-browser';
import type { HeroBrowsing } from './heroes/hero-browsing';
import { HeroTierList } from './tier-list/hero-tier-list';
import type { CodexQuery } from './use-codex-query';

const HERO_VIEWS = [
  { value: 'heroes', label: 'Heroes' },
  { value: 'tiers', label: 'Tier List' },
] as const;

interface HeroCodexProps {
  query: CodexQuery;
  browsing: HeroBrowsing;
}

/** The heroes of Dice Throne, and how strong players hold them to be. */
export function HeroCodex({ query, browsing }: HeroCodexProps) {
  const { heroView, setHeroView, character, openHero, closeHero } = query;
  const content = useHeroContent();
  const loadTiers = () => void useHeroTierStore.getState().load();
  useEffect(loadTiers, []);
  // The heroes show their tiers, too, and say nothing when there are none.
  useWhenBack(loadTiers);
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
        <HeroBrowser
          {...{ content, browsing }}
          selectedSlug={character}
          onSelect={openHero}
          onClose={closeHero}
        />
      )}
    </>
  );
}
