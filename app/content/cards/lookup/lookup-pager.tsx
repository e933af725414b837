import { clampPage, pageCount } from './lookup-pages';

interface LookupPagerProps {
  page: number;
  /** How many cards there are on all pages. */
  total: number;
  onPage: (page: number) => void;
}

export function LookupPager({ page, total, onPage }: LookupPagerProps) {
  const last = pageCount(total);
  if (last === 1) return null;
  return (
    <div className="qlmr-lookup__pager">
      <button
        type="button"
        className="qlmr-btn qlmr-btn--sm qlmr-btn--icon"
        aria-label="Previous page"
        disabled={page <= 1}
        onClick={() => onPage(clampPage(page - 1, total))}
      >
        ‹
      </button>
      {page} / {last}
      <button
        type="button"
        className="qlmr-btn qlmr-btn--sm qlmr-btn--icon"
        aria-label="Next page"
        disabled={page >= last}
        onClick={() => onPage(clampPage(page + 1, total))}
      >
        ›
      </button>
    </div>
  );
}
