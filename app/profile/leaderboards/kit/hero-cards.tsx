/*
 * Keeps the sort order and search text for a grid of heroes, whatever type its rows have. Rows are
 * filtered by name first and sorted afterwards, then numbered from 1. The caller supplies the
 * name, the sorting and the card.
 */
import { type ReactNode, useState } from 'react';
import { matchesQuery } from '#shared/lib/search';
import { ChoiceChips } from '../../../core/kit/choices/choice-chips';
import { SortedSearch } from './sorted-search';

interface HeroCardsProps<Row, Sort extends string> {
  heroes: readonly Row[];
  nameOf: (hero: Row) => string;
  sorts: readonly { value: Sort; label: string }[];
  firstSort: Sort;
  sortBy: (heroes: readonly Row[], sort: Sort) => Row[];
  /** Renders a `HeroTallCard`. `rank` is the position in the visible list. */
  children: (hero: Row, rank: number) => ReactNode;
}

/** A grid of heroes that can be sorted and searched. */
export function HeroCards<Row, Sort extends string>(props: HeroCardsProps<Row, Sort>) {
  const { heroes, nameOf, sorts, firstSort, sortBy, children } = props;
  const [sort, setSort] = useState(firstSort);
  const [search, setSearch] = useState('');
  // Ranks follow from this list: if a search leaves just the hero in seventh place, that card
  // becomes number 1.
  const found = heroes.filter((hero) => matchesQuery(nameOf(hero), search));
  return (
    <>
      <SortedSearch
        sorts={<ChoiceChips className="qlmr-low-line" options={sorts} value={sort} onChange={setSort} />}
        search={search}
        onSearch={setSearch}
        label="Search heroes"
        count={`Showing ${found.length} of ${heroes.length} heroes`}
      />
      <ol className="qlmr-grid qlmr-hero-cards">
        {sortBy(found, sort).map((hero, index) => children(hero, index + 1))}
      </ol>
    </>
  );
}
