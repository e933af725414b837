/*
 * Shows what the card browser store currently holds, from the total in the head down to the button
 * for more cards. Apart from the chunks, the components take no props: they subscribe to the parts
 * of the store they need and render again when those change. Cards pass from the store through
 * groups and chunks to the tiles. Retrying, clearing filters and loading more are actions of the
 * same store, so their effects come back through these subscriptions.
 */
import { useMemo, useRef } from 'react';
import type { TcgCard } from '#shared/api/cards';
import { groupDigits } from '#shared/lib/numbers';
import { countText } from '#shared/lib/texts';
import { useIsNear } from '../../../core/dom/use-is-near';
import { TicketButton } from '../../../core/kit/buttons/ticket-button';
import { EmptyState } from '../../../core/kit/notices/empty-state';
import { FailedState } from '../../../core/kit/notices/failed-state';
import { Skeleton } from '../../../core/kit/notices/skeleton';
import { isFiltered, pageTotal, useCardBrowserStore } from './card-browser-store';
import { cardChunks, groupCardsBySet } from './card-groups';
import { CodexCardTile } from './codex-card-tile';
import './card-list.css';

export function CardList() {
  // Undefined until a page has arrived, which hides the ticket. A total of 0 is a known number and
  // is still shown.
  const total = useCardBrowserStore(({ lastPage }) => lastPage?.total);
  return (
    <>
      <div className="qlmr-cardlist__head">
        <TicketButton tone="teal">Cards</TicketButton>
        {total !== undefined && (
          <TicketButton tone="muted" variant="outline">
            {countText(total, 'card')}
          </TicketButton>
        )}
      </div>
      <FoundCards />
    </>
  );
}

function FoundCards() {
  const isEmpty = useCardBrowserStore(({ cards }) => cards.length === 0);
  // `lastPage` must be checked too: before the first page arrives there are no cards either, and
  // "No cards" would flash up in place of the skeleton.
  const isSettled = useCardBrowserStore(({ lastPage, isLoading }) => lastPage !== null && !isLoading);
  const hasFailed = useCardBrowserStore((store) => store.hasFailed);
  // Checked first, so a failure replaces the whole list, even if cards were loaded before.
  if (hasFailed) {
    return (
      <FailedState onRetry={useCardBrowserStore.getState().retry}>
        Could not load cards for this set.
      </FailedState>
    );
  }
  if (isEmpty && isSettled) return <NoCards />;
  if (isEmpty)
    return <Skeleton className="qlmr-cardgrid" count={12} height="16rem" label="Loading cards..." />;
  // Once there are cards, `isLoading` no longer matters here, so the list stays in place while
  // more are fetched.
  return (
    <>
      <CardGroups />
      <MoreCards />
    </>
  );
}

function NoCards() {
  // Decides only the wording. If a search text and filters are both set, the message speaks of the
  // search.
  const hasText = useCardBrowserStore(({ searchText }) => searchText !== '');
  const canClear = useCardBrowserStore(isFiltered);
  return (
    <EmptyState
      action={
        canClear && (
          <button type="button" className="qlmr-btn" onClick={useCardBrowserStore.getState().clearFilters}>
            Clear all filters
          </button>
        )
      }
    >
      {hasText ? 'No cards match your search.' : 'No cards match your filters.'}
    </EmptyState>
  );
}

function CardGroups() {
  const game = useCardBrowserStore((store) => store.game);
  const cards = useCardBrowserStore((store) => store.cards);
  const sets = useCardBrowserStore((store) => store.sets);
  const isSorted = useCardBrowserStore(({ sort }) => sort !== '');
  // With a sort chosen, the cards stay in one nameless group, because grouping by set would tear
  // their order apart. Without one, each group gets a header with its number of loaded cards, not
  // the size of the set.
  const groups = useMemo(
    () => (isSorted ? [{ code: '', name: '', cards }] : groupCardsBySet(cards, sets)),
    [isSorted, cards, sets],
  );
  return groups.map(({ code, name, cards }) => (
    <section key={code} className="qlmr-cardlist__group">
      {!isSorted && (
        <header>
          <h2>{name}</h2>
          <span>{groupDigits(cards.length)} shown</span>
        </header>
      )}
      {cardChunks(cards).map((chunk) => (
        <CardChunk key={chunk[0]?.id} cards={chunk} game={game} />
      ))}
    </section>
  ));
}

/** A part of a long list. The browser skips chunks outside the view, so that thousands of cards stay fast. */
function CardChunk({ cards, game }: { cards: readonly TcgCard[]; game: string }) {
  const chunk = useRef<HTMLDivElement>(null);
  // A new chunk is loaded when the player has reached it, so it is in view.
  const isNear = useIsNear(chunk, { atFirst: true });
  return (
    <div ref={chunk} className="qlmr-cardgrid qlmr-cardlist__chunk">
      {cards.map((card) => (
        <CodexCardTile key={card.id} card={card} game={game} isWatched={isNear} />
      ))}
    </div>
  );
}

function MoreCards() {
  const loaded = useCardBrowserStore(({ cards }) => cards.length);
  const total = useCardBrowserStore(({ lastPage }) => lastPage?.total ?? 0);
  const hasMore = useCardBrowserStore((store) => store.page < pageTotal(store));
  const isLoading = useCardBrowserStore((store) => store.isLoading);
  // With 60 of 250 cards loaded, the text is "Showing 60 of 250" and the button offers "Load more
  // (190 left)". The button goes away on the last page.
  return (
    <div className="qlmr-cardlist__more">
      <p>
        Showing {groupDigits(loaded)} of {groupDigits(total)}
      </p>
      {hasMore && (
        <button
          type="button"
          className="qlmr-btn"
          // Not `disabled`, or keyboard users would lose the focus.
          aria-disabled={isLoading}
          onClick={useCardBrowserStore.getState().loadMore}
        >
          {isLoading ? 'Loading...' : `Load more (${groupDigits(total - loaded)} left)`}
        </button>
      )}
    </div>
  );
}
