/*
 * Offers up to five page numbers between two buttons for turning one page. The parent owns the
 * current page, and pages count from 1.
 */
import { TurnButton } from '../../core/kit/buttons/turn-button';
import './pager.css';

/**
 * The `page - 2` below puts the current page in the middle of five numbers, so both have to change
 * together.
 */
const SHOWN = 5;

interface PagerProps {
  page: number;
  pageCount: number;
  onChange: (page: number) => void;
}

/** Page navigation with the numbers around the current page. */
export function Pager({ page, pageCount, onChange }: PagerProps) {
  if (pageCount <= 1) return null;
  // Near the end the window stops moving: page 9 of 10 gives min(7, 6) = 6, so 6 to 10 are shown.
  // With 3 pages the result would be -1, which is raised to 1, and the shorter length gives 1 to
  // 3.
  const first = Math.max(1, Math.min(page - 2, pageCount - SHOWN + 1));
  const numbers = Array.from({ length: Math.min(SHOWN, pageCount) }, (_, index) => first + index);
  return (
    <nav className="qlmr-pager" aria-label="Pages">
      <TurnButton
        className="qlmr-btn qlmr-btn--sm"
        aria-label="Previous page"
        isAtEnd={page <= 1}
        onTurn={() => onChange(page - 1)}
      >
        «
      </TurnButton>
      {numbers.map((number) => (
        <button
          key={number}
          type="button"
          className="qlmr-btn qlmr-btn--sm"
          aria-current={number === page ? 'page' : undefined}
          onClick={() => onChange(number)}
        >
          {number}
        </button>
      ))}
      <TurnButton
        className="qlmr-btn qlmr-btn--sm"
        aria-label="Next page"
        isAtEnd={page >= pageCount}
        onTurn={() => onChange(page + 1)}
      >
        »
      </TurnButton>
    </nav>
  );
}
