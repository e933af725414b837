import { useEffect, useEffectEvent, useState } from 'react';

const TYPING_PAUSE_MS = 250;

/**
 * Searches while the user is typing, a moment after the last key. The previous results stay visible until then.
 * `subject` is the kind of thing to search; if it is null, there are no results.
 */
export function useTypedSearch<Result>(
  subject: string | null,
  query: string,
  search: (query: string) => Promise<readonly Result[]>,
): { results: readonly Result[]; isSearching: boolean } {
  const [results, setResults] = useState<readonly Result[]>([]);
  const [isSearching, setSearching] = useState(false);
  const find = useEffectEvent(search);

  useEffect(() => {
    setSearching(subject !== null);
    if (subject === null) {
      setResults([]);
      return;
    }
    let isWanted = true;
    const show = (found: readonly Result[]) => {
      if (!isWanted) return;
      setResults(found);
      setSearching(false);
    };
    const pause = query.trim() === '' ? 0 : TYPING_PAUSE_MS;
    const timer = setTimeout(() => find(query).then(show, () => show([])), pause);
    return () => {
      isWanted = false;
      clearTimeout(timer);
    };
  }, [subject, query]);

  return { results, isSearching };
}
