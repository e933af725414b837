import { NAV_FOOTER_ITEMS, NAV_SECTIONS, type NavItem, type NavSection, type NavSurface } from './nav-table';

function itemsOn(surface: NavSurface, items: readonly NavItem[]): NavItem[] {
  return items.filter((item) => item.surfaces.includes(surface)).map((item) => ({ ...item }));
}

/** The sections with at least one item on the surface. */
export function navSectionsFor(surface: NavSurface): NavSection[] {
  return NAV_SECTIONS.map((section) => ({ ...section, items: itemsOn(surface, section.items) })).filter(
    (section) => section.items.length > 0,
  );
}

/** The items at the bottom of the navigation. */
export function navItemsFor(surface: NavSurface): NavItem[] {
  return itemsOn(surface, NAV_FOOTER_ITEMS);
}
