/*
 * Turns the cards of a section into one drawn page with a pager, or into a message if there is
 * nothing to draw. Kept cards arrive as a complete list and are cut into pages here, while catalog
 * cards arrive page by page with the total of all matches. How cards look is left to the caller's
 * draw function.
 */
import type { ReactNode } from 'react';
import type { TcgCard } from '#shared/api/cards';
import { FailedState } from '../../../core/kit/notices/failed-state';
import { Skeleton } from '../../../core/kit/notices/skeleton';
import { CARD_LOOKUP_PAGE_SIZE, type FoundCards } from '../catalog/card-catalog';
import { LookupPager } from './lookup-pager';
import { pageSlice } from './lookup-pages';
import { normalizeCatalogCard } from './normalize-card';

type DrawCards = (cards: readonly TcgCard[]) => ReactNode;

interface Paging {
  page: number;
  turnTo: (page: number) => void;
}

interface KeptCardsProps extends Paging {
  cards: readonly TcgCard[];
  draw: DrawCards;
  /** Explains how to add cards to this list. */
  empty: string;
}

/** Pinned or recently viewed cards, which are stored on this device. */
export function KeptCards({ cards, page, turnTo, draw, empty }: KeptCardsProps) {
  if (cards.length === 0) return <p className="qlmr-lookup__empty">{empty}</p>;
  return (
    <>
      {draw(pageSlice(cards, page))}
      <LookupPager page={page} total={cards.length} onPage={turnTo} />
    </>
  );
}

interface FoundCardsProps extends Paging {
  answer: FoundCards | null;
  hasFailed: boolean;
  retry: () => void;
  draw: DrawCards;
}

/** Cards from the catalog. */
export function CatalogCards({ answer, hasFailed, retry, page, turnTo, draw }: FoundCardsProps) {
  // Comes first, so that a failure is shown even if an answer is present.
  if (hasFailed) {
    return (
      <FailedState onRetry={retry} retryLabel="Retry">
        Card catalog unavailable
      </FailedState>
    );
  }
  // No answer yet is different from an answer without cards: this shows a page of placeholders.
  if (!answer) return <Skeleton className="qlmr-lookup__grid" count={CARD_LOOKUP_PAGE_SIZE} height="8rem" />;
  if (answer.total === 0) return <p className="qlmr-lookup__empty">No cards found.</p>;
  // Cards are reduced before drawing, because opening a tile hands the same object to the store.
  return (
    <>
      {draw(answer.cards.map(normalizeCatalogCard))}
      <LookupPager page={page} total={answer.total} onPage={turnTo} />
    </>
  );
}
