import { useState } from 'react';
import { useAnswer } from '../../../core/async/use-answer';
import { type FoundCards, fetchTcgCards, fetchTcgSets } from '../catalog/card-catalog';

/** For games without sets. */
const NO_CARDS: FoundCards = { total: 0, cards: [] };

/** One page of the cards in a set. The newest set is selected first. */
export function useSetBrowsing(game: string, isOpen: boolean) {
  // Keep the loaded sets when the section is closed.
  const [wasOpened, setOpened] = useState(isOpen);
  if (isOpen && !wasOpened) setOpened(true);
  const sets = useAnswer(wasOpened ? game : null, (signal) => fetchTcgSets(game, signal));

  const [chosen, setChosen] = useState<{ code?: string; page: number }>({ page: 1 });
  const { code = sets.answer?.[0]?.code, page } = chosen;
  const cards = useAnswer(
    isOpen && code ? `${game}|${code}|${page}` : null,
    (signal) => fetchTcgCards(game, { set: code, page }, signal),
    { keepsLast: true },
  );

  return {
    sets: sets.answer,
    code,
    page,
    answer: sets.answer?.length === 0 ? NO_CARDS : cards.answer,
    hasFailed: sets.hasFailed || cards.hasFailed,
    retry: sets.answer ? cards.retry : sets.retry,
    choose: (next: string) => setChosen({ code: next, page: 1 }),
    turnTo: (next: number) => setChosen({ code, page: next }),
  };
}
