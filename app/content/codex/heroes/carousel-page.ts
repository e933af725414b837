import { useEffect } from 'react';
import type { HeroPage } from '#shared/codex/hero-pages';
import type { CarouselHero } from './carousel-heroes';
import type { HeroBrowsing, PageAnchor } from './hero-browsing';

type Pages = readonly Pick<HeroPage<CarouselHero>, 'set' | 'heroes'>[];

/**
 * The index of the page with the selected hero, or else of the last visited page. If neither exists, the nearest one.
 */
export function heroCarouselIndex(
  pages: Pages,
  selectedSlug: string | null,
  anchor: PageAnchor | null,
): number {
  const withHero = pages.findIndex(({ heroes }) => heroes.some(({ slug }) => slug === selectedSlug));
  if (withHero >= 0) return withHero;
  const ofSet = pages.flatMap(({ set }, index) => (set === anchor?.set ? [index] : []));
  return ofSet[anchor?.chunk ?? 0] ?? ofSet.at(-1) ?? 0;
}

export function pageAnchor(pages: Pages, index: number): PageAnchor | null {
  const set = pages[index]?.set;
  return set === undefined ? null : { set, chunk: index - pages.findIndex((page) => page.set === set) };
}

/**
 * The index of the current page and a function to change it. The page stays the same while the player changes the
 * filters.
 */
export function useCarouselPage(
  pages: Pages,
  selectedSlug: string | null,
  { anchor, setAnchor }: HeroBrowsing,
) {
  const index = heroCarouselIndex(pages, selectedSlug, anchor);
  const changePage = (page: number) => setAnchor(pageAnchor(pages, page));

  useEffect(() => setAnchor((before) => pageAnchor(pages, index) ?? before), [pages, index, setAnchor]);
  return [index, changePage] as const;
}
