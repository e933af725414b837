/*
 * Lists open tasks from the store summary as rows that lead to the page where they can be handled.
 * Counted tasks share one table and one loop, and the notice about changed store terms is appended
 * separately because it has no count and depends on a right.
 */
import { row } from '#modules/kit/pieces/row';
import { icon } from '#modules/store-hub/kit/icons';
import { card, pill } from '#modules/store-hub/kit/pieces';
import { can } from '#modules/store-hub/kit/rights';
import type { StoreVisit } from '#modules/store-hub/store-page';
import type { StoreSummary } from '#shared/api/store-summary';
import type { Markup } from '#shared/lib/markup';
import { pluralWord } from '#shared/lib/texts';
import type { StoreHubPageId, StoreHubParams } from '#shared/links/store-hub-routes';
import { ovGo } from './ov-go';

/**
 * One counted task. The pair of words is spread into `pluralWord`, so the singular has to come
 * first.
 */
interface Need {
  count: number | undefined;
  words: [one: string, many: string];
  page: StoreHubPageId;
  params?: StoreHubParams;
}

/** Tasks that are waiting for the viewer. */
export function needsCard({ viewerCan }: StoreVisit, { needs }: StoreSummary): Markup | false {
  const { venueRequests, playersPaying, offlineScreens, storeTerms } = needs;
  const counted: Need[] = [
    {
      count: venueRequests,
      words: ['venue request to approve', 'venue requests to approve'],
      page: 'tournaments',
    },
    {
      count: playersPaying,
      words: ['player still paying', 'players still paying'],
      page: 'billing',
      params: { tab: 'entry-fees' },
    },
    { count: offlineScreens, words: ['screen offline', 'screens offline'], page: 'screens' },
  ];
  // A missing count is treated as 0 and gives no row. With 1 venue request, 0 players paying and 2
  // screens offline, two rows remain.
  const rows = counted.flatMap(({ count = 0, words, page, params }) =>
    count > 0
      ? [needRow(pill(page === 'screens' ? 'off' : 'warn', count), pluralWord(count, ...words), page, params)]
      : [],
  );
  // Shown just to viewers who can manage billing, since accepting the terms happens on that page.
  if (storeTerms?.changed && can(viewerCan, 'billing.manage')) {
    const text = 'Our store terms changed. Review and accept to keep starting new paid features.';
    rows.push(needRow(icon('alert'), text, 'billing', { tab: 'payouts' }));
  }
  // Without rows the result is false, so the card disappears instead of staying empty.
  return rows.length > 0 && card(rows, { title: 'Needs you', isFlush: true, key: 'needs' });
}

/**
 * The text doubles as the row's key. The count is in the mark, so going from 2 to 3 keeps the key.
 */
function needRow(mark: Markup, text: string, page: StoreHubPageId, params?: StoreHubParams): Markup {
  return row({ key: text, icon: mark, title: text, on: ovGo(page, params) });
}
