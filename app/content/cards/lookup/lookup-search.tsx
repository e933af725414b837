import { useRef, useState } from 'react';
import { useOutside } from '../../../core/dom/use-outside';
import { SearchField } from '../../../core/kit/fields/search-field';
import { RECENT_QUERIES_MAX } from './card-lookup-store';

interface LookupSearchProps {
  text: string;
  onChange: (text: string) => void;
  recentQueries: readonly string[];
}

/** The search field. While it is empty, it suggests recent searches. */
export function LookupSearch({ text, onChange, recentQueries }: LookupSearchProps) {
  const search = useRef<HTMLDivElement>(null);
  const [isOffering, setOffering] = useState(false);
  const leave = () => setOffering(false);
  useOutside('mousedown', [search], leave);
  useOutside('focusin', [search], leave);

  const change = (typed: string) => {
    onChange(typed);
    if (typed === '') setOffering(true);
    // In a small window the field is at the bottom, so the results would be out of view.
    else if (text === '') search.current?.scrollIntoView({ block: 'center' });
  };
  const repeat = (query: string) => {
    onChange(query);
    leave();
  };
  return (
    <div ref={search} className="qlmr-lookup__search">
      <SearchField
        name="q"
        label="Search cards"
        placeholder="Search cards…"
        value={text}
        onChange={change}
        onFocus={() => text.trim() === '' && setOffering(true)}
      />
      {isOffering && recentQueries.length > 0 && (
        <div className="qlmr-lookup__recent">
          {recentQueries.slice(0, RECENT_QUERIES_MAX).map((query) => (
            <button
              key={query}
              type="button"
              className="qlmr-btn qlmr-btn--sm"
              // Keep the focus in the field.
              onMouseDown={(event) => event.preventDefault()}
              onClick={() => repeat(query)}
            >
              {query}
            </button>
          ))}
        </div>
      )}
    </div>
  );
}
