/*
 * Turns failed answers about billing and entry fees into text for the viewer. The refusal's name
 * is looked up in a table, and an entry fee error that its own table lacks falls back to the
 * billing texts. Unknown errors end in a general sentence, so there is always something to show.
 */
import type { ApiResult } from '#modules/kit/frame/host-api';
import { refusalName } from '#shared/api/refusal';
import { numberOr } from '#shared/lib/numbers';
import { isRecord, ownValue, type UnknownRecord } from '#shared/lib/records';

/** Error code of our own, for when the provider's page could not be opened. */
export const PAGE_NOT_OPENED = 'page_not_opened';

const BILLING_ERRORS = {
  billing_unavailable: 'Billing is not available right now. Try again later.',
  billing_provider_error: 'The payment provider could not be reached. Try again in a moment.',
  store_terms_required: 'Accept the store terms to continue.',
  terms_version_changed: 'The store terms were updated. Please review and accept them again.',
  terms_not_published: 'The store terms are not published yet. Try again later.',
  TOS_REQUIRED: 'Accept the Terms of Service to continue.',
  EMAIL_UNVERIFIED: 'Verify your email first.',
  [PAGE_NOT_OPENED]: "Couldn't open Stripe. Try again.",
};

const UNPAID = 'Usage invoice unpaid — pay to keep hosting events';

/**
 * These texts take precedence for entry fees, so `billing_unavailable` reads differently here than
 * in the billing table.
 */
const ENTRY_FEE_ERRORS = {
  no_payment_method: 'Add a card on the Billing page first. Your card pays the per-player cash walk-in fees.',
  connect_not_ready: 'Finish connecting Stripe on the Billing page before you set an entry fee.',
  cash_billing_blocked: UNPAID,
  shop_billing_blocked: UNPAID,
  fee_locked: 'A player has already paid or is paying for this event, so the fee can no longer change.',
  invalid_fee: 'That fee is not allowed. Fees run from the minimum to the maximum shown above.',
  tournament_closed: 'This tournament is no longer taking sign-ups, so its fee cannot change.',
  shop_not_approved: 'Your shop must be approved before it can charge for entry.',
  billing_unavailable: 'Paid entry is not available right now. Try again later.',
  'Not found': 'That tournament could not be found.',
};

const DAY_S = 86_400;

/**
 * Gives an empty record for data of another shape, so that fields can be read without a check.
 */
const saidBy = ({ data }: ApiResult): UnknownRecord => (isRecord(data) ? data : {});

export function billingErrorText(answer: ApiResult): string {
  const { status } = answer;
  if (status === 429) {
    // Rounds up, so that 12.3 becomes 13 seconds and nobody is told to retry too early. A missing
    // wait counts as 0 and, like one of a day or more, is shown as "a moment".
    const seconds = Math.ceil(numberOr(saidBy(answer).retryAfter, 0));
    const isSoon = seconds > 0 && seconds < DAY_S;
    return `Slow down - try again in ${isSoon ? `${seconds} seconds` : 'a moment'}.`;
  }
  const said = ownValue<string>(BILLING_ERRORS, refusalName(answer.data));
  // A status of 0 is left out, while 500 gives "Something went wrong (500). Try again."
  return said ?? `Something went wrong${status ? ` (${status})` : ''}. Try again.`;
}

/**
 * The table is checked before the status, so a 429 with a name listed there gets that text instead
 * of the waiting time.
 */
export function entryFeeErrorText(answer: ApiResult): string {
  return ownValue<string>(ENTRY_FEE_ERRORS, refusalName(answer.data)) ?? billingErrorText(answer);
}
