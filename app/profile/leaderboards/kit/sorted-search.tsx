import type { ReactNode } from 'react';
import { SegmentedControl } from '../../../core/kit/choices/segmented-control';
import { SearchField } from '../../../core/kit/fields/search-field';
import './sorted-search.css';

interface SortedSearchProps<Sort extends string> {
  sorts: readonly { value: Sort; label: string }[];
  sort: Sort;
  onSort: (sort: Sort) => void;
  search: string;
  onSearch: (search: string) => void;
  /** "Search heroes" */
  label: string;
  /** How many there are. */
  count: ReactNode;
  /** Stands between the two. */
  children?: ReactNode;
}

/** Puts the cards of a view into an order, and finds some of them. */
export function SortedSearch<Sort extends string>(props: SortedSearchProps<Sort>) {
  const { sorts, sort, onSort, search, onSearch, label, count, children } = props;
  return (
    <div className="qlmr-sorted-search">
      <div>
        <span>Sort by</span>
        <SegmentedControl options={sorts} value={sort} onChange={onSort} />
      </div>
      {children}
      <SearchField label={label} placeholder={`${label}...`} value={search} onChange={onSearch} />
      <p className="qlmr-sorted-search__count" role="status">
        {count}
      </p>
    </div>
  );
}
