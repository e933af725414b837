/*
 * Turns opening hours and listing status into small notices. Both components leave the decision to
 * shared functions and only choose the markup, rendering nothing when there is nothing to say.
 */
import type { ShopRecord } from '#shared/api/shops';
import { classNames } from '#shared/lib/class-names';
import { serviceNow } from '#shared/lib/now';
import { openState, opensText } from '#shared/shops/open-state';
import { shopStatusNotice } from '#shared/shops/shop-labels';
import './shop-badges.css';

/** Says whether the shop is open now, or when it opens next. */
export function OpenNowBadge({ hours, timezone }: Pick<ShopRecord, 'hours' | 'timezone'>) {
  const state = openState(hours, timezone, new Date(serviceNow()));
  // Without a known state no badge is shown, as either answer could mislead a player.
  if (state.status === 'unknown') return null;
  if (state.status === 'open') {
    // A missing closing time leaves the title falsy, so there is no tooltip.
    const title = state.closesAt && `Closes ${state.closesAt}`;
    return (
      <span className="qlmr-badge qlmr-badge--green" title={title}>
        Open Now
      </span>
    );
  }
  // Has to come before the last return, because this state has no next opening for `opensText` to
  // describe.
  if (state.status === 'closed_indefinitely') return <span className="qlmr-badge">Closed</span>;
  return (
    <span className={classNames('qlmr-badge', state.when === 'today' && 'qlmr-badge--gold')}>
      {opensText(state)}
    </span>
  );
}

/** Says that the listing hasn't been approved, was rejected or the like. */
export function ShopStatusNotice({ status }: { status: string | null }) {
  const notice = shopStatusNotice(status);
  if (!notice) return null;
  return notice.kind === 'badge' ? (
    <span className="qlmr-badge" data-shop-notice="badge">
      {notice.text}
    </span>
  ) : (
    <p className="qlmr-shop__notice" data-shop-notice="banner" role="status">
      {notice.text}
    </p>
  );
}
