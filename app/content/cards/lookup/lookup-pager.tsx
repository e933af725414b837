/*
 * Shows the page number between two turning buttons, or nothing if one page is enough. The caller
 * owns the page and receives the new number, limited to the existing pages, through onPage.
 */
import { TurnButton } from '../../../core/kit/buttons/turn-button';
import { clampPage, pageCount } from './lookup-pages';

interface LookupPagerProps {
  page: number;
  /** The number of cards on all pages. */
  total: number;
  onPage: (page: number) => void;
}

export function LookupPager({ page, total, onPage }: LookupPagerProps) {
  // At least 1, even for a total of 0. With 6 cards to a page, 13 cards give 3.
  const last = pageCount(total);
  if (last === 1) return null;
  return (
    <div className="qlmr-lookup__pager">
      <TurnButton
        className="qlmr-btn qlmr-btn--sm qlmr-btn--icon"
        aria-label="Previous page"
        isAtEnd={page <= 1}
        onTurn={() => onPage(clampPage(page - 1, total))}
      >
        ‹
      </TurnButton>
      {page} / {last}
      <TurnButton
        className="qlmr-btn qlmr-btn--sm qlmr-btn--icon"
        aria-label="Next page"
        isAtEnd={page >= last}
        onTurn={() => onPage(clampPage(page + 1, total))}
      >
        ›
      </TurnButton>
    </div>
  );
}
