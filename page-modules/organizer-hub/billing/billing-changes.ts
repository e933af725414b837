import { say } from '#modules/kit/frame/changes';
import { type ApiResult, broughtBy } from '#modules/kit/frame/host-api';
import { shopPath } from '#modules/kit/frame/shop-path';
import { change } from '#modules/organizer-hub/change';
import type { ShopVisit } from '#modules/organizer-hub/hub';
import { SHOP_BILLING_DOC_TITLES } from '#shared/account/legal';
import { refusalName } from '#shared/api/refusal';
import { AcceptStoreTermsAnswer, type BillingRecord } from '#shared/api/shop-billing';
import { record, text } from '#shared/lib/reading';
import { ownValue } from '#shared/lib/records';
import { billingErrorText, PAGE_NOT_OPENED } from './billing-errors';
import { openProviderPage } from './provider-pages';
import { loadBilling, shopBilling } from './shop-billing';

export const BILLING = 'billing';

/** The shop must accept this document before players can pay it. */
const CONNECT_DOC = 'store-subscription';

export function docTitle(doc: string): string {
  return ownValue(SHOP_BILLING_DOC_TITLES, doc) ?? '';
}

/**
 * The documents that the shop still has to accept, either all of them or only those for payouts. Documents that this
 * version can't show are omitted: nobody should accept what they can't read.
 */
export function neededDocs({ terms }: BillingRecord, termsKind: 'all' | 'payouts'): string[] {
  return terms.needed.filter((doc) => docTitle(doc) && (termsKind === 'all' || doc === CONNECT_DOC));
}

export function areTicked(visit: ShopVisit, docs: readonly string[]): boolean {
  const { termsTicked: ticked } = shopBilling(visit);
  return docs.every((doc) => ticked.has(doc));
}

/** Accepts the documents. Succeeds without a request if there are none. */
async function accept(visit: ShopVisit, docs: readonly string[]): Promise<ApiResult> {
  const { record } = shopBilling(visit);
  if (!record || docs.length === 0) return { ok: true, status: 0, data: null };
  const { version } = record.terms;
  const answer = await visit.host.api('POST', shopPath(visit.shop.id, 'billing', 'terms'), { version, docs });
  const accepted = broughtBy(answer, AcceptStoreTermsAnswer);
  if (!accepted) return { ...answer, ok: false };
  record.terms = accepted.terms;
  return answer;
}

/**
 * After a 409 about the terms, reloads them, because the service has newer ones. Returns false so that the error still
 * shows.
 */
function followTerms(answer: ApiResult, visit: ShopVisit): false {
  const code = answer.status === 409 && refusalName(answer.data);
  if (code === 'terms_version_changed') shopBilling(visit).termsTicked.clear();
  if (code === 'terms_version_changed' || code === 'store_terms_required') void loadBilling(visit);
  return false;
}

/** One change at a time, because each affects the others. */
const billingChange = {
  place: BILLING,
  failure: billingErrorText,
  refused: followTerms,
  reloads: false,
} as const;

export const acceptTerms = change({
  ...billingChange,
  send: (_, visit) => accept(visit, docsFor(visit, 'all')),
});

function docsFor(visit: ShopVisit, termsKind: 'all' | 'payouts'): string[] {
  const { record } = shopBilling(visit);
  return record ? neededDocs(record, termsKind) : [];
}

const PageAnswer = record({ url: text });

/** Opens a page of the payment provider. */
export const openPage = change<{ page: 'connect' | 'payment-method' | 'portal' }>({
  ...billingChange,
  async send({ page }, visit) {
    const accepted = await accept(visit, page === 'connect' ? docsFor(visit, 'payouts') : []);
    if (!accepted.ok) return accepted;
    const returnTo = visit.host.billingReturnTo;
    const answer = await visit.host.api('POST', shopPath(visit.shop.id, 'billing', page), { returnTo });
    const url = broughtBy(answer, PageAnswer)?.url ?? '';
    const back = () => {
      say(visit, BILLING, null);
      void loadBilling(visit);
    };
    if (!answer.ok || !visit.frame.isOpen || openProviderPage(visit, url, back)) return answer;
    return { ok: false, status: 0, data: { error: PAGE_NOT_OPENED } };
  },
  done: () => "Finish in your browser — we'll refresh when you come back",
});
