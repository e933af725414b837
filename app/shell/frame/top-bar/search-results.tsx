/*
 * Lists what `searchEverything` finds for the query as links, and calls `onLeave` when one is
 * clicked. With no results, a status line tells a search that is still running from one that found
 * nothing.
 */
import { Link } from 'react-router';
import { useTypedSearch } from '../../../social/chats/composer/use-typed-search';
import { searchEverything } from './search-everything';

interface SearchResultsProps {
  query: string;
  onLeave: () => void;
}

export function SearchResults({ query, onLeave }: SearchResultsProps) {
  // `searchEverything` is passed as it is, not wrapped in a new function, so the hook gets the
  // same one on each render.
  const { results, isSearching } = useTypedSearch('everything', query, searchEverything);
  return (
    <div className="qlmr-search__results">
      {results.map(({ path, label, kind }) => (
        <Link key={path} to={path} className="qlmr-search__result" onClick={onLeave}>
          <span>{label}</span>
          <small>{kind}</small>
        </Link>
      ))}
      {results.length === 0 && (
        <p role="status">{isSearching ? 'Searching…' : `Nothing is called “${query.trim()}”.`}</p>
      )}
    </div>
  );
}
