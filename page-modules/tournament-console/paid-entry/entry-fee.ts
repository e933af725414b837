import { type ApiResult, broughtBy } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import { shopPath } from '#modules/kit/frame/shop-path';
import { entryFeeBounds } from '#modules/tournament-console/tournament-texts';
import type { Wizard } from '#modules/tournament-console/wizard/wizard';
import { refusalName } from '#shared/api/refusal';
import { EntryFeesRecord } from '#shared/api/shop-billing';
import { clamp, roundTo } from '#shared/lib/numbers';
import { given, type Read, record } from '#shared/lib/reading';
import { ownValue } from '#shared/lib/records';

const ReadinessAnswer = record({ ready: given(EntryFeesRecord.fields.ready) });
type Readiness = Read<typeof ReadinessAnswer>['ready'];

/** Whether the shop can accept entry fees. 'none': the service doesn't offer them; 'error': the request failed. */
type FeeOptions = { status: 'loading' | 'none' | 'error' } | { status: 'ready'; ready: Readiness };

const options = kept((_: Wizard): { known: FeeOptions } => ({ known: { status: 'loading' } }));

export function feeOptions(wizard: Wizard): FeeOptions {
  return options(wizard).known;
}

/** Loads `feeOptions`, unless they are known. */
export async function loadFeeReadiness(wizard: Wizard): Promise<void> {
  const { shop, api } = wizard.console.host;
  const state = options(wizard);
  if (!shop || !['loading', 'error'].includes(state.known.status)) return;
  state.known = { status: 'loading' };
  const path = shopPath(shop.id, 'entry-fees');
  const answer = await wizard.frame.ask(api('GET', path), 'entry fees');
  if (answer) state.known = optionsIn(answer);
}

function optionsIn(answer: ApiResult): FeeOptions {
  const found = broughtBy(answer, ReadinessAnswer);
  if (found) return { status: 'ready', ready: found.ready };
  return { status: answer.status === 404 ? 'none' : 'error' };
}

/** The requirements for accepting entry fees, and whether the shop meets them. */
export function entryFeeReadiness(ready: Readiness): { label: string; isReady: boolean }[] {
  const { shopApproved, hasPaymentMethod, connect, cashBillingBlocked } = ready;
  return [
    { label: 'Shop approved', isReady: shopApproved },
    { label: 'Card on file', isReady: hasPaymentMethod },
    { label: 'Payouts connected', isReady: connect.status === 'enabled' && connect.chargesEnabled },
    { label: 'Shop not blocked', isReady: cashBillingBlocked === false },
  ];
}

export function paidEntryOpen(known: FeeOptions): boolean {
  return (
    known.status === 'ready' &&
    known.ready.paidEntryAvailable !== false &&
    entryFeeReadiness(known.ready).every(({ isReady }) => isReady)
  );
}

/**
 * Parses an amount such as "$12.50" into cents and clamps it to the allowed range. Returns null if it isn't a number.
 */
export function entryFeeCents(typed: string): number | null {
  const amount = typed.replace(/[$\s]/g, '');
  // Accept commas only as thousands separators: "12,50" could mean 12.50 or 1250.
  const isPlain = !/,(?=\d)(?!\d{3}(?!\d))/.test(amount);
  const dollars = isPlain ? Number.parseFloat(amount.replaceAll(',', '')) : Number.NaN;
  const { min, max } = entryFeeBounds();
  return Number.isFinite(dollars) ? clamp(roundTo(dollars * 100), min, max) : null;
}

/** The entry fee in cents; null if entry is free or the amount is invalid. */
export function plannedFee(wizard: Wizard): number | null {
  const { isPaid, dollars } = wizard.plan;
  return isPaid && paidEntryOpen(feeOptions(wizard)) ? entryFeeCents(dollars) : null;
}

const FEE_ERROR_REASONS: Readonly<Record<string, string>> = {
  shop_not_approved: 'the shop is not approved yet',
  no_payment_method: 'the shop has no card on file',
  connect_not_ready: 'payouts are not connected yet',
  shop_billing_blocked: 'the shop has an unpaid usage invoice',
  fee_locked: 'players have already paid or are paying',
  tournament_closed: 'the tournament is already closed',
  invalid_fee: 'the amount is outside the allowed range',
  billing_unavailable: 'billing is unavailable right now',
};

/** The reason why the service refused an entry fee. */
export function feeRefusal({ data }: ApiResult): string {
  return ownValue(FEE_ERROR_REASONS, refusalName(data)) ?? 'something went wrong';
}
