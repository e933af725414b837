/*
 * Combines the hero roster with the community tiers, applies the player's filter, splits the
 * result into pages, and shows the open hero or the carousel under the filter bar. The roster and
 * the tier payload come from two stores, while the filter and its setter come from `browsing`,
 * which the caller passes in. Data runs one way, from roster to `heroes` to `pages` to `page`, and
 * changes go back through `setFilter`, `changePage`, `onSelect` and `onClose`.
 */
import { type RefObject, useMemo } from 'react';
import { filterHeroes } from '#shared/codex/hero-filter';
import { heroPagesBySet } from '#shared/codex/hero-pages';
import { HERO_ARCHETYPES, HERO_SETS } from '#shared/codex/hero-traits';
import { EmptyState } from '../../../core/kit/notices/empty-state';
import { FailedState } from '../../../core/kit/notices/failed-state';
import { LoadingLine } from '../../../core/kit/notices/loading-line';
import { useHeroContentStore } from '../../heroes/hero-content-store';
import { useHeroTierStore } from '../../heroes/hero-tier-store';
import { InstallHeroesNotice } from '../../heroes/install-heroes-notice';
import type { HeroContentLoading } from '../../heroes/use-hero-content';
import { HeroPanel } from '../hero-panel/hero-panel';
import { communityTierBySlug } from './carousel-heroes';
import { useCarouselPage } from './carousel-page';
import type { HeroBrowsing } from './hero-browsing';
import { HeroCarousel } from './hero-carousel';
import { HeroFilterBar } from './hero-filter-bar';
import { DEFAULT_HERO_FILTER } from './hero-filters';

interface HeroBrowserProps {
  content: HeroContentLoading;
  browsing: HeroBrowsing;
  /** The slug of the open hero. */
  selectedSlug: string | null;
  /** The `ref` of the element that contains the open hero or the list. */
  place: RefObject<HTMLDivElement | null>;
  onSelect: (slug: string) => void;
  onClose: () => void;
}

/** The list of heroes, or the details of the open one. */
export function HeroBrowser({ content, browsing, selectedSlug, place, onSelect, onClose }: HeroBrowserProps) {
  const roster = useHeroContentStore((store) => store.roster);
  const payload = useHeroTierStore((store) => store.payload);
  const { filter, setFilter } = browsing;

  // The filter sees roster entries before the tier is attached. A hero whose slug isn't in the
  // tier map gets null, and the tile then leaves out its die.
  const heroes = useMemo(() => {
    const tiers = communityTierBySlug(payload);
    return filterHeroes(roster, filter).map((hero) => ({ ...hero, tier: tiers.get(hero.slug) ?? null }));
  }, [roster, filter, payload]);
  // Depends on `heroes` alone, so opening or closing a hero doesn't split the pages again.
  const pages = useMemo(() => heroPagesBySet(heroes), [heroes]);
  const [page, changePage] = useCarouselPage(pages, selectedSlug, browsing);

  // The branches return from here and not from the component, so the filter bar and the `place`
  // element stay mounted in every state.
  function heroOrHeroes() {
    // Comes first, so that a failure is shown even if the roster isn't marked as loaded or is
    // empty.
    if (content.hasFailed) {
      return <FailedState onRetry={content.retry}>The hero pack couldn’t be read.</FailedState>;
    }
    if (!content.isRosterLoaded) return <LoadingLine>Loading character data...</LoadingLine>;
    // Tests the unfiltered roster. Filters that match nothing are handled further down, with a
    // different message.
    if (roster.length === 0) {
      return <InstallHeroesNotice>Install the Dice Throne pack to browse heroes</InstallHeroesNotice>;
    }
    // The key mounts a new panel for each slug, so no state of the previous hero carries over. An
    // open hero is shown before the pages are checked, so it stays visible when the filters
    // exclude it.
    if (selectedSlug) return <HeroPanel key={selectedSlug} slug={selectedSlug} onClose={onClose} />;
    if (pages.length === 0) {
      // This also resets the sort order, unlike the button in the filter bar, which keeps it.
      const clear = (
        <button type="button" className="qlmr-btn" onClick={() => setFilter(DEFAULT_HERO_FILTER)}>
          Clear all filters
        </button>
      );
      return <EmptyState action={clear}>No heroes match your filters</EmptyState>;
    }
    return (
      <HeroCarousel
        pages={pages}
        selectedSlug={selectedSlug}
        onSelect={onSelect}
        page={page}
        onPageChange={changePage}
      />
    );
  }

  return (
    <>
      <HeroFilterBar
        sets={HERO_SETS}
        archetypes={HERO_ARCHETYPES}
        value={filter}
        onChange={setFilter}
        count={heroes.length}
      />
      <div ref={place} className="qlmr-codex__hero" tabIndex={-1}>
        {heroOrHeroes()}
      </div>
    </>
  );
}
