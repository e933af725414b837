/*
 * Checks how heroes are split into labelled pages, and in which order the sets follow each other.
 */
import { expect, test } from 'vitest';
import { heroPagesBySet } from './hero-pages';
import { HERO_ROSTER } from './roster';

const xMen = HERO_ROSTER.filter(({ set }) => set === 'X-Men');

test.each([
  { pageSize: 9, pages: [['X-Men', 9]] },
  {
    pageSize: 4,
    pages: [
      ['X-Men (1/3)', 4],
      ['X-Men (2/3)', 4],
      ['X-Men (3/3)', 1],
    ],
  },
])('pages of $pageSize', ({ pageSize, pages }) => {
  expect(heroPagesBySet(xMen, pageSize).map(({ label, heroes }) => [label, heroes.length])).toEqual(pages);
});

test('sets follow their usual order, unknown ones come last by name', () => {
  const hero = (set: string) => ({ slug: set, name: set, set });
  // A page size of 0 is raised to 1, so each set still gets its page. Vanguard has rank 7; both
  // unknown sets share rank 8 and are told apart by name.
  const pages = heroPagesBySet(['Season 9', 'Vanguard', 'Season 8', 'Season 1'].map(hero), 0);
  expect(pages.map(({ set }) => set)).toEqual(['Season 1', 'Vanguard', 'Season 8', 'Season 9']);
});
