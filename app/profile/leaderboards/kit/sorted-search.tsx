import type { ReactNode } from 'react';
import { SearchField } from '../../../core/kit/fields/search-field';
import './sorted-search.css';

interface SortedSearchProps {
  /** What chooses the order. */
  sorts: ReactNode;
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
export function SortedSearch(props: SortedSearchProps) {
  const { sorts, search, onSearch, label, count, children } = props;
  return (
    <div className="qlmr-sorted-search">
      <div>
        <span>Sort by</span>
        {sorts}
      </div>
      {children}
      <SearchField label={label} placeholder={`${label}...`} value={search} onChange={onSearch} />
      <p className="qlmr-sorted-search__count" role="status">
        {count}
      </p>
    </div>
  );
}
