/*
 * Groups heroes by set, puts the groups in list order and cuts each into pages. Sorting comes
 * before cutting, so the pages of one set stay together.
 */
import { groupBy } from '#shared/lib/lists';
import { compareSets, type ListedHero } from './hero-order';

/** One page of heroes, all of the same set. */
export interface HeroPage<H extends ListedHero> {
  set: string;
  label: string;
  heroes: H[];
}

function pagesOfSet<H extends ListedHero>(
  set: string,
  heroes: readonly H[],
  pageSize: number,
): HeroPage<H>[] {
  // Nine heroes at four to a page give ceil(9 / 4) = 3 pages, the last with one hero. A page size
  // of 0 would give Infinity here, hence the minimum of 1 in the caller.
  const count = Math.ceil(heroes.length / pageSize);
  return Array.from({ length: count }, (_, index) => ({
    set,
    label: count > 1 ? `${set} (${index + 1}/${count})` : set,
    heroes: heroes.slice(index * pageSize, (index + 1) * pageSize),
  }));
}

export function heroPagesBySet<H extends ListedHero>(heroes: readonly H[], pageSize = 9): HeroPage<H>[] {
  return [...groupBy(heroes, (hero) => hero.set)]
    .sort(([a], [b]) => compareSets(a, b))
    .flatMap(([set, heroesOfSet]) => pagesOfSet(set, heroesOfSet, Math.max(1, pageSize)));
}
