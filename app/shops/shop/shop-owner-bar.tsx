/*
 * Shows a shop's staff where its listing stands and what to do next. The bar fetches the setup and
 * links to the next step in the store hub, while the banner explains the wait for approval. The
 * two are independent, and the page decides when the banner appears.
 */
import { Link } from 'react-router';
import { nextSetupStep } from '#modules/store-hub/kit/setup-items';
import type { ShopRecord } from '#shared/api/shops';
import { storeHubPath } from '#shared/links/store-hub-routes';
import { GLOSSARY } from '#shared/organizer/glossary';
import { shopStatusNotice } from '#shared/shops/shop-labels';
import { useAnswer } from '../../core/async/use-answer';
import { fetchSetup } from './shop-requests';

/** For staff: the next step of the shop's setup and a link to the store hub. */
export function ShopOwnerBar({ shop }: { shop: ShopRecord }) {
  const { id, shopStatus, viewerCan } = shop;
  // Having any right at all on the shop counts as being staff.
  const isStaff = viewerCan.length > 0;
  // Hooks must run on every render, so this stands before the early return. Viewers who aren't
  // staff pass a null key in place of the id.
  const { answer: setup } = useAnswer(isStaff ? id : null, () => fetchSetup(id));
  if (!isStaff) return null;
  // There is no setup until the answer arrives, and the link is shown only once a step is known.
  // The link to the hub's overview doesn't wait for it.
  const next = nextSetupStep(setup);
  return (
    <section className="qlmr-shop__owner" data-owner-bar="shop" aria-label={GLOSSARY.manageThisShop}>
      {shopStatus === 'APPROVED' && (
        <span className="qlmr-badge qlmr-badge--cyan">{GLOSSARY.statusApproved}</span>
      )}
      {shopStatus === 'PENDING' && (
        <span className="qlmr-badge qlmr-badge--gold">{GLOSSARY.pendingReview}</span>
      )}
      {next && <Link to={storeHubPath(id, next.page)}>Next: {next.label} →</Link>}
      <Link className="qlmr-btn" to={storeHubPath(id, 'overview')}>
        {GLOSSARY.manageThisShop}
      </Link>
    </section>
  );
}

/**
 * The glossary phrase is lower-cased because it continues the sentence after the dash.
 */
export function ShopPendingBanner() {
  return (
    <section className="qlmr-shop__notice" data-shop-pending-banner role="status">
      <strong>
        {GLOSSARY.pendingReview} — {GLOSSARY.whatHappensNext.toLowerCase()}
      </strong>
      <p>{shopStatusNotice('PENDING')?.text}</p>
      <ol>
        <li>Our team reviews every new shop listing.</li>
        <li>Until it is approved, only your staff can open this page.</li>
        <li>Finish your setup checklist in the Store Hub while you wait.</li>
      </ol>
    </section>
  );
}
