/*
 * Both lists of sections are built once, when the module loads, so shownSections picks between two
 * fixed arrays instead of filtering on each call.
 */
import type { NavSection } from '#shared/navigation/nav-table';
import { navItemsFor, navSectionsFor } from '#shared/navigation/navigation';

const SECTIONS: readonly NavSection[] = navSectionsFor('app');

/**
 * A section whose only item was the store hub is dropped as well.
 */
const SECTIONS_WITHOUT_SHOPS: readonly NavSection[] = SECTIONS.map((section) => ({
  ...section,
  items: section.items.filter(({ key }) => key !== 'store-hub'),
})).filter(({ items }) => items.length > 0);

export const FOOTER_ITEMS = navItemsFor('app');

/** Only players who work for a shop see the store hub. */
export function shownSections(hasShops: boolean): readonly NavSection[] {
  return hasShops ? SECTIONS : SECTIONS_WITHOUT_SHOPS;
}
