import type { ReactNode } from 'react';
import { SearchField } from '../../../core/kit/fields/search-field';
import './sorted-search.css';

interface SortedSearchProps {
  /** The control that selects the sort order. */
  sorts: ReactNode;
  search: string;
  onSearch: (search: string) => void;
  /** The label of the search field: "Search heroes". */
  label: string;
  /** The text with the number of results. */
  count: ReactNode;
  /** Shown between the sort options and the search field. */
  children?: ReactNode;
}

/** The toolbar above the cards of a view, to sort and search them. */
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
