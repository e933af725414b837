/*
 * Waits for a pause in typing, requests one page of matching cards, and remembers the query if its
 * first page found something. Query and page form one state, so a new query starts on page 1
 * without a request for the old page number.
 */
import { useEffect, useState } from 'react';
import { useAnswer } from '../../../core/async/use-answer';
import { fetchTcgCards } from '../catalog/card-catalog';
import { useCardLookupStore } from './card-lookup-store';

const TYPING_PAUSE_MS = 300;

/** One page of the cards that match the typed text. */
export function useCardSearch(game: string, text: string, isWanted: boolean) {
  const [{ query, page }, setSearch] = useState({ query: '', page: 1 });

  useEffect(() => {
    const typed = text.trim();
    // Returning the same object keeps the page if only outer spaces changed.
    const search = () => setSearch((now) => (now.query === typed ? now : { query: typed, page: 1 }));
    const timer = setTimeout(search, TYPING_PAUSE_MS);
    return () => clearTimeout(timer);
  }, [text]);

  const key = isWanted && query ? `${game}|${query}|${page}` : null;
  const search = async (signal: AbortSignal) => {
    const found = await fetchTcgCards(game, { q: query, page }, signal);
    if (page === 1 && found.total > 0) useCardLookupStore.getState().addRecentQuery(game, query);
    return found;
  };
  const answer = useAnswer(key, search, { keepsLast: true });
  return { ...answer, page, turnTo: (next: number) => setSearch({ query, page: next }) };
}
