/*
 * Lets the people in charge of a shop see its billing state, accept the terms for shops and open
 * the payment pages. Each route finds the shop with the right `billing.manage` and works on the
 * shared `shop.billing`, which only the terms route changes. Bills come from the shop's accounts
 * and the state of the terms from `termsOf`, both worked out anew for each answer.
 */
import { SHOP_BILLING_DOCS } from '#shared/account/legal';
import {
  type AcceptStoreTermsAnswer,
  AcceptTermsRequest,
  type BillingErrorCode,
  type BillingRecord,
} from '#shared/api/shop-billing';
import { sessions } from '../../accounts/sessions';
import { clock } from '../../core/clock';
import type { Ground } from '../../core/family';
import { Refusal } from '../../core/refusal';
import { readBody } from '../../core/request-body';
import { shopBook } from '../shop-book';
import { shopAccounts } from './shop-accounts';
import { isBlocked, STORE_TERMS_VERSION, termsOf } from './shop-billing';

/**
 * The return type `never` tells the compiler that nothing runs after a call, so handlers need no
 * `return` behind it.
 */
function refuse(status: 409 | 502, code: BillingErrorCode): never {
  throw new Refusal(status, code);
}

/** A shop's payouts, its terms and its own bills. */
export function billing({ http, use }: Ground) {
  const { now } = use(clock);
  const { member } = use(sessions);
  const { shopFor } = use(shopBook);
  const { billsOf } = use(shopAccounts);

  http.get('/api/shops/:id/billing', member, (c) => {
    const shop = shopFor(c.req.param('id'), c.var.account.player.id, 'billing.manage');
    const { isOffered, hasCard, payouts } = shop.billing;
    // `billsOf` covers only cycles that have ended, so the fees of the running cycle don't show up
    // here. A cycle without cash fees counts as paid even if the shop is behind.
    const open = billsOf(shop).filter(({ state }) => state === 'open');
    return c.json<BillingRecord>({
      enabled: isOffered,
      shopApproved: shop.status === 'APPROVED',
      hasPaymentMethod: hasCard,
      paidEntryAvailable: isOffered,
      connect: { status: payouts },
      usage: {
        blocked: isBlocked(shop),
        openInvoices: open.map(({ cycle, dueAt, amountCents }) => ({
          cycleStart: cycle.start.toISOString(),
          dueBlockAt: dueAt.toISOString(),
          amountCents,
        })),
      },
      terms: termsOf(shop),
    });
  });

  http.post('/api/shops/:id/billing/terms', member, async (c) => {
    const { player } = c.var.account;
    const { version, docs } = await readBody(c, AcceptTermsRequest);
    const shop = shopFor(c.req.param('id'), player.id, 'billing.manage');
    if (version !== STORE_TERMS_VERSION) refuse(409, 'terms_version_changed');
    // Filtering the known documents, not the sent ones, drops unknown names and duplicates.
    const accepted: string[] = SHOP_BILLING_DOCS.filter((doc) => docs.includes(doc));
    // A new acceptance replaces the earlier one of the same document, and those of other documents
    // stay. After 1.2 replaces an older version, `termsOf` no longer lists the document as needed.
    shop.billing.accepted = [
      ...shop.billing.accepted.filter(({ doc }) => !accepted.includes(doc)),
      ...accepted.map((doc) => ({ doc, version, by: player.displayName, at: now().toISOString() })),
    ];
    return c.json<AcceptStoreTermsAnswer>({ terms: termsOf(shop) });
  });

  // These calls return pages of a payment provider, which this local service doesn't have.
  for (const path of ['connect', 'payment-method', 'portal']) {
    // The order of the checks decides which error a client sees: first whether billing is offered,
    // then the terms, and the provider error last.
    http.post(`/api/shops/:id/billing/${path}`, member, (c) => {
      const shop = shopFor(c.req.param('id'), c.var.account.player.id, 'billing.manage');
      if (!shop.billing.isOffered) refuse(409, 'billing_unavailable');
      if (path === 'connect' && termsOf(shop).needed.includes('store-subscription')) {
        refuse(409, 'store_terms_required');
      }
      refuse(502, 'billing_provider_error');
    });
  }
}
