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
const PAGES = [
  page('Season 1', 'monk'),
  page('Season 2', 'seraph'),
  page('Season 2', 'samurai'),
  page('Marvel', 'thor'),
];

test.each([
  ['the selected hero’s page', PAGES, 'samurai', { set: 'Marvel', chunk: 0 }, 2],
  ['the page where the player was', PAGES, null, { set: 'Season 2', chunk: 1 }, 2],
  [
    'the last one of the set when it has fewer',
    PAGES.toSpliced(2, 1),
    'nobody',
    { set: 'Season 2', chunk: 1 },
    1,
  ],
  ['the first one when the set is gone', PAGES.slice(0, 1), null, { set: 'Season 2', chunk: 1 }, 0],
  ['the first one at first', PAGES, null, null, 0],
])('%s is shown', (_, pages, selected, anchor, index) => {
  expect(heroCarouselIndex(pages, selected, anchor)).toBe(index);
});

test('a page is known by its place in its set', () => {
  expect([2, 3, 4].map((index) => pageAnchor(PAGES, index))).toEqual([
    { set: 'Season 2', chunk: 1 },
    { set: 'Marvel', chunk: 0 },
    null,
  ]);
});
