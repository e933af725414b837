import { type FocusEvent, useState } from 'react';
import { SearchField } from '../../../core/kit/fields/search-field';

interface LookupSearchProps {
  text: string;
  onChange: (text: string) => void;
  recentQueries: readonly string[];
}

/** The search. To who enters it while it's empty, it offers what they looked for before. */
export function LookupSearch({ text, onChange, recentQueries }: LookupSearchProps) {
  const [isOffering, setOffering] = useState(false);
  const leave = ({ currentTarget, relatedTarget }: FocusEvent) => {
    if (!currentTarget.contains(relatedTarget)) setOffering(false);
  };
  const repeat = (query: string) => {
    onChange(query);
    setOffering(false);
  };
  return (
    <search className="qlmr-lookup__search" onBlur={leave}>
      <SearchField
        label="Search cards"
        placeholder="Search cards…"
        value={text}
        onChange={onChange}
        onFocus={() => setOffering(text.trim() === '')}
      />
      {isOffering && recentQueries.length > 0 && (
        <div className="qlmr-lookup__recent">
          {recentQueries.map((query) => (
            <button
              key={query}
              type="button"
              className="qlmr-btn qlmr-btn--sm"
              // The field keeps the focus.
              onMouseDown={(event) => event.preventDefault()}
              onClick={() => repeat(query)}
            >
              {query}
            </button>
          ))}
        </div>
      )}
    </search>
  );
}
