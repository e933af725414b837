/*
 * Renders the page buttons and the text about the range of players shown. It keeps no state of its
 * own: a click only reports the wanted page through `onChange`, and the new page comes back as a
 * prop.
 */
import { pageList } from '#shared/lib/page-list';
import { showingRangeText } from '#shared/stats/count-texts';
import { LEADERBOARD_PAGE_SIZE } from '#shared/stats/leaderboard';
import { TurnButton } from '../../../core/kit/buttons/turn-button';
import './leaderboard-pager.css';

interface LeaderboardPagerProps {
  /**
   * Counted from 1, so the range text subtracts 1 to get the offset: page 1 starts at 0.
   */
  page: number;
  /** The number of players on all pages, or null if the service didn't send it. */
  total: number | null;
  /** The number of rows on this page. */
  shown: number;
  onChange: (page: number) => void;
}

export function LeaderboardPager({ page, total, shown, onChange }: LeaderboardPagerProps) {
  if (total === null) return null;
  // Even a total of 0 has one page. If a page held 50 players, 101 of them would need 3 pages.
  const pages = Math.max(1, Math.ceil(total / LEADERBOARD_PAGE_SIZE));
  // `to` may lie outside the pages: on page 1, "Previous" aims at 0 and is marked as being at the
  // end.
  const turn = (label: string, to: number) => (
    <TurnButton className="qlmr-btn qlmr-btn--sm" isAtEnd={to < 1 || to > pages} onTurn={() => onChange(to)}>
      {label}
    </TurnButton>
  );
  // A gap takes its key from the page before it, so two gaps in one list don't share a key.
  return (
    <nav className="qlmr-ranking-pager" aria-label="Pages">
      {pages > 1 && (
        <div>
          {turn('Previous', page - 1)}
          {pageList(page, pages).map((entry, index, entries) =>
            entry === 'gap' ? (
              <span key={`after ${entries[index - 1]}`}>…</span>
            ) : (
              <button
                key={entry}
                type="button"
                className="qlmr-btn qlmr-btn--sm"
                aria-current={entry === page ? 'page' : undefined}
                onClick={() => onChange(entry)}
              >
                {entry}
              </button>
            ),
          )}
          {turn('Next', page + 1)}
        </div>
      )}
      <p>{showingRangeText((page - 1) * LEADERBOARD_PAGE_SIZE, shown, total)}</p>
    </nav>
  );
}
