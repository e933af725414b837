/*
 * Switches between the hero browser and the tier list, as the address query says. Opening and
 * closing a hero go through the query too, so the details follow the address. The filters come
 * from the page, and the contents and tiers from their stores.
 */
import { useEffect, useRef } from 'react';
import { SegmentedControl } from '../../core/kit/choices/segmented-control';
import { useHeroContentStore } from '../heroes/hero-content-store';
import { useHeroTierStore } from '../heroes/hero-tier-store';
import { useHeroContent } from '../heroes/use-hero-content';
import { HeroBrowser } from './heroes/hero-browser';
import type { HeroBrowsing } from './heroes/hero-browsing';
import { useViewOfHero } from './heroes/use-view-of-hero';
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

/** The heroes of Dice Throne and their tier list. */
export function HeroCodex({ query, browsing }: HeroCodexProps) {
  const { heroView, setHeroView, character, openHero, closeHero } = query;
  const content = useHeroContent();
  // Loads the tiers on mount, whichever view is shown. `void` discards the result, since an effect
  // may return nothing but a cleanup function.
  useEffect(() => void useHeroTierStore.getState().load(), []);

  // Ignore unknown slugs in the address.
  const opened = useHeroContentStore(
    ({ roster }) => roster.find(({ slug }) => slug === character)?.slug ?? null,
  );
  // Only the hero browser receives this ref, so it has no element while the tier list is shown.
  const place = useRef<HTMLDivElement>(null);
  useViewOfHero(place, opened);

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
          {...{ content, browsing, place }}
          selectedSlug={opened}
          onSelect={openHero}
          onClose={closeHero}
        />
      )}
    </>
  );
}
