/*
 * Checks the navigation from two sides: what each surface gets after filtering, and whether the
 * tables agree with themselves.
 */
import { expect, test } from 'vitest';
import { NAV_FOOTER_ITEMS, NAV_SECTIONS, NAV_SURFACES, type NavSurface } from './nav-table';
import { navItemsFor, navSectionsFor } from './navigation';

/**
 * Reduces each section to its label followed by its item keys, which keeps order visible in the
 * comparison.
 */
const outline = (surface: NavSurface) =>
  navSectionsFor(surface).map(({ label, items }) => [label, ...items.map(({ key }) => key)]);

test('each surface shows its own items, and no empty section', () => {
  expect(outline('app')).toEqual([
    ['MAIN', 'home'],
    ['THE LIBRARY', 'codex', 'rules', 'game-library'],
    ['THE COLOSSEUM', 'leaderboard', 'local-shops', 'events', 'organizer', 'store-hub'],
    ['COMMUNITY', 'social-hub'],
  ]);
  expect(outline('web').at(-1)).toEqual(['COMMUNITY', 'houses']);
  expect(outline('mobile').flat()).not.toContain('store-hub');
  // The cast passes a surface that the type forbids; no item lists it, so every section is
  // dropped.
  expect(outline('tv' as NavSurface)).toEqual([]);
  expect(navItemsFor('app').map(({ key }) => key)).toEqual(['settings']);
  expect(navItemsFor('mobile')).toEqual([]);
});

test('an item has a link on exactly the surfaces that show it', () => {
  for (const item of [...NAV_SECTIONS.flatMap(({ items }) => items), ...NAV_FOOTER_ITEMS]) {
    const linked = NAV_SURFACES.filter((surface) => item.href[surface] !== null);
    // The item's key is the failure message, since the loop checks many items in one test.
    expect(linked, item.key).toEqual(item.surfaces);
  }
});
