/*
 * Checks which page the hero carousel shows, and how a page is turned into an anchor that can find
 * it again.
 */
import { expect, test } from 'vitest';
import { heroCarouselIndex, pageAnchor } from './carousel-page';

const page = (set: string, ...slugs: string[]) => ({
  set,
  heroes: slugs.map((slug) => ({
    slug,
    name: slug,
    set,
    archetype: '',
    difficulty: 1,
    startingHealth: 50,
    tier: null,
  })),
});
/**
 * Season 2 has two pages, so its chunks 0 and 1 are at the indexes 1 and 2.
 */
const PAGES = [
  page('Season 1', 'monk'),
  page('Season 2', 'seraph'),
  page('Season 2', 'samurai'),
  page('Marvel', 'thor'),
];

// In the first row the selected hero takes precedence over an anchor in another set. In the third
// row the second page of Season 2 is removed, so chunk 1 no longer exists and the remaining page
// of that set, at index 1, is expected.
test.each([
  ['the page of the selected hero', PAGES, 'samurai', { set: 'Marvel', chunk: 0 }, 2],
  ['the last visited page', PAGES, null, { set: 'Season 2', chunk: 1 }, 2],
  [
    'the last page of the set if it has fewer pages now',
    PAGES.toSpliced(2, 1),
    'nobody',
    { set: 'Season 2', chunk: 1 },
    1,
  ],
  ['the first page if the set has no pages now', PAGES.slice(0, 1), null, { set: 'Season 2', chunk: 1 }, 0],
  ['the first page at the start', PAGES, null, null, 0],
])('%s is shown', (_, pages, selected, anchor, index) => {
  expect(heroCarouselIndex(pages, selected, anchor)).toBe(index);
});

test('a page is identified by its set and its index in the set', () => {
  // Index 4 is past the last page, so there is no anchor for it.
  expect([2, 3, 4].map((index) => pageAnchor(PAGES, index))).toEqual([
    { set: 'Season 2', chunk: 1 },
    { set: 'Marvel', chunk: 0 },
    null,
  ]);
});
