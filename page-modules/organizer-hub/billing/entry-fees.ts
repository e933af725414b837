/*
 * Lets staff set or clear the entry fee of each tournament at a shop and shows whether the shop is
 * ready to charge. `load` puts the server's record into state kept for the visit, and `draw` reads
 * it from there. A submitted amount is checked against the record's bounds first; a bad one
 * becomes an error at its field, a good one goes out through `saveFee`, which names `load` as its
 * reload. Messages belong to one tournament, while the busy state is shared by all of them.
 */
import { isBusy, outcome, say } from '#modules/kit/frame/changes';
import { broughtBy } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import { pageEvents, type Sent } from '#modules/kit/frame/page-events';
import { shopPath } from '#modules/kit/frame/shop-path';
import { button, buttonRow } from '#modules/kit/pieces/button';
import { facts } from '#modules/kit/pieces/facts';
import { field } from '#modules/kit/pieces/fields';
import { icon } from '#modules/kit/pieces/icon';
import { empty, failed, loading } from '#modules/kit/pieces/notices';
import { panel } from '#modules/kit/pieces/panel';
import { change } from '#modules/organizer-hub/change';
import { type Section, type ShopVisit, shopAllows } from '#modules/organizer-hub/hub';
import { navButton } from '#modules/organizer-hub/hub-nav';
import { hubChip } from '#modules/organizer-hub/hub-pieces';
import { formatCount } from '#modules/organizer-hub/hub-texts';
import { statusLabel } from '#modules/tournament-console/tournament-texts';
import { EntryFeesRecord } from '#shared/api/shop-billing';
import { attributes, html, type Markup } from '#shared/lib/markup';
import { formatMoney, formatMoneyShort, parseDollars } from '#shared/lib/money';
import { entryChip } from '#shared/organizer/event-labels';
import { entryFeeErrorText } from './billing-errors';
import { seatFee } from './shop-billing';
import './billing.css';

type Tournament = EntryFeesRecord['tournaments'][number];
type Bounds = EntryFeesRecord['bounds'];

/**
 * The typing errors live beside the record and not in it, so replacing the record on a reload does
 * not wipe them.
 */
const fees = kept((_: ShopVisit) => ({
  record: null as EntryFeesRecord | null,
  error: '',
  isLoading: false,
  /** Tournament id → error of the entered amount. */
  problems: new Map<string, string>(),
}));

/** All tournaments share this place, so only one fee is saved at a time. */
const FEES = 'fees';

/**
 * Each tournament has its own place for messages, such as `fee t1`, so the result of saving
 * appears in the row it belongs to.
 */
const placeOf = ({ tid }: { tid: string }) => `fee ${tid}`;

/**
 * Runs in the shared place but reports in the row's own one. A null amount is how a fee is
 * cleared, so both buttons use this one change.
 */
const saveFee = change<{ tid: string; cents: number | null }>({
  place: FEES,
  saidIn: placeOf,
  send: ({ tid, cents }, visit) =>
    visit.host.api('PUT', shopPath(visit.shop.id, 'tournaments', tid, 'entry-fee'), { cents }),
  failure: entryFeeErrorText,
  done: (_, __, { cents }) => (cents === null ? 'Entry fee cleared.' : 'Entry fee saved.'),
  reloads: load,
});

const on = pageEvents<ShopVisit>()({
  actions: {
    'ef-refresh'(_, visit) {
      // Messages are spread over the rows, so each has to be cleared separately. Before the first
      // record there are no rows and the loop does nothing.
      for (const { tournamentId } of fees(visit).record?.tournaments ?? []) {
        say(visit, placeOf({ tid: tournamentId }), null);
      }
      return load(visit);
    },
    'ef-clear'({ tid }: { tid: string }, visit) {
      // An error about a typed amount says nothing about clearing, so it goes before the request.
      fees(visit).problems.delete(tid);
      return saveFee({ tid, cents: null }, visit);
    },
  },
  forms: {
    async 'ef-set'({ tid, fields, empty }: Sent & { tid: string }, visit) {
      const { record, problems } = fees(visit);
      // Yields a number of cents or an error text; the type of the result decides which way the
      // handler goes on.
      const amount = feeOf(fields.text('dollars'), record?.bounds);
      problems.delete(tid);
      if (typeof amount === 'string') {
        problems.set(tid, amount);
        // Removes an earlier message such as "Entry fee saved.", which would contradict the error
        // now shown at the field.
        say(visit, placeOf({ tid }), null);
        return;
      }
      await saveFee({ tid, cents: amount }, visit);
      // Looks the record up again instead of using the one from above, because loading puts a new
      // object in its place.
      const saved = fees(visit).record?.tournaments.find(({ tournamentId }) => tournamentId === tid);
      // Empties the field when the stored fee matches what was entered, for example 1250 after
      // typing 12.50. If it differs, the typed amount stays for another try.
      if (saved?.entryFee?.cents === amount) empty();
    },
  },
});

/** The amount in cents, or the error text. */
function feeOf(dollars: string, bounds?: Bounds): number | string {
  // Null means the text could not be read as an amount, as with `1,000`.
  const cents = parseDollars(dollars);
  if (cents === null) return 'Enter an amount in dollars and cents, like 12.50.';
  // A missing bound, or no bounds at all, leaves that side without a limit.
  const { minCents = null, maxCents = null } = bounds ?? {};
  // Both limits are inclusive. With bounds of 500 and 50,000, exactly $5.00 and $500.00 pass,
  // while 50,100 cents is turned down.
  const isAllowed = (minCents === null || cents >= minCents) && (maxCents === null || cents <= maxCents);
  return isAllowed
    ? cents
    : `That fee is not allowed. Fees run from ${formatMoney(minCents)} to ${formatMoney(maxCents)}.`;
}

async function load(visit: ShopVisit): Promise<void> {
  // The same permission is checked in `draw`, so someone without it sees the refusal and causes no
  // request.
  if (!shopAllows(visit.shop, 'entryFees.manage')) return;
  const own = fees(visit);
  // The old record is left in place, so the page can keep showing it while the new one is on its
  // way.
  Object.assign(own, { isLoading: true, error: '' });
  const answer = await visit.frame.ask(visit.host.api('GET', shopPath(visit.shop.id, 'entry-fees')), 'fees');
  // Without an answer this call leaves the shared state as it stands, including the loading mark.
  if (!answer) return;
  own.isLoading = false;
  // The record and the error exclude each other: an answer that brings no usable record sets it to
  // null and fills in the error text, which `draw` then shows instead of the page.
  own.record = broughtBy(answer, EntryFeesRecord);
  own.error = own.record ? '' : entryFeeErrorText(answer);
}

const PAYMENT_NOTE = html`
  <p class="qlmr-oh-note">Players pay by card when they sign up. Stripe sends the money to your account.</p>`;

/**
 * These conditions mirror the steps listed in `drawReadiness`. A condition added to one place
 * alone would let the heading and the ticks disagree.
 */
function canCharge({ ready }: EntryFeesRecord): boolean {
  const { paidEntryAvailable, shopApproved, hasPaymentMethod, connect, cashBillingBlocked } = ready;
  const isSetUp = shopApproved && hasPaymentMethod && connect.status === 'enabled';
  // Availability must be exactly true, while a missing block counts as not blocked.
  return paidEntryAvailable === true && isSetUp && !cashBillingBlocked;
}

function drawReadiness(visit: ShopVisit, record: EntryFeesRecord): Markup {
  const { ready, bounds } = record;
  // When paid entry is not available, none of the steps would help, so they are left out.
  if (!ready.paidEntryAvailable) {
    return panel(
      { title: 'Not ready to charge yet', key: 'ready' },
      html`<div class="qlmr-oh-money"><p>Paid entry isn't available yet.</p>${PAYMENT_NOTE}</div>`,
    );
  }
  // If no fee amount can be shown, the sentence about the card still reads well with this word in
  // its place.
  const fee = seatFee(bounds.platformFeeCentsPerSeat) || 'per-player';
  // Each step has two texts, and the page shows the first once the step is done and the second,
  // which says what is needed, until then.
  const steps: [isDone: boolean, done: string, toDo: string][] = [
    [ready.shopApproved, 'Shop approved', 'Your shop must be approved before it can charge for entry.'],
    [
      ready.hasPaymentMethod,
      'Card on file',
      `Add a card first (your card pays the ${fee} cash walk-in fees).`,
    ],
    [
      ready.connect.status === 'enabled',
      'Payouts connected',
      'Finish connecting Stripe on the Billing page.',
    ],
    [!ready.cashBillingBlocked, 'Not blocked', 'Usage invoice unpaid — pay to keep hosting events'],
  ];
  // Decides the heading, and also whether the way to the Billing page is offered. Staff without
  // `billing.manage` get a note to ask the owner in place of that button.
  const isReady = canCharge(record);
  return panel(
    { title: isReady ? 'Ready to take payments' : 'Not ready to charge yet', key: 'ready' },
    html`
      <div class="qlmr-oh-money">
        <ul class="qlmr-oh-steps">
          ${steps.map(
            ([isDone, done, toDo]) =>
              html`<li data-done="${isDone}">${icon(isDone ? 'check' : 'alert')}<span>${isDone ? done : toDo}</span></li>`,
          )}
        </ul>
        ${
          !isReady &&
          (shopAllows(visit.shop, 'billing.manage')
            ? buttonRow(
                navButton(
                  'Open Billing',
                  { tab: 'shop', view: 'billing', shop: visit.shop.id },
                  { look: 'primary' },
                ),
              )
            : html`<p class="qlmr-oh-note">Ask the shop owner to finish setup on the Billing page.</p>`)
        }
        ${PAYMENT_NOTE}
      </div>`,
  );
}

function drawForm(
  visit: ShopVisit,
  { tournamentId: tid, name, entryFee }: Tournament,
  record: EntryFeesRecord,
) {
  // Saving one fee locks the forms of all tournaments, because they share the place.
  const disabled = isBusy(visit, FEES);
  const { minCents, maxCents } = record.bounds;
  // The id of the tournament travels with the form and the clear button, which is how the handlers
  // know which row was used. The hint about limits needs both bounds; one alone is not mentioned.
  return html`
    <form class="qlmr-oh-fee__form"${on.form('ef-set', { tid })}>
      ${field(
        {
          name: 'dollars',
          id: `fee-${tid}`,
          label: 'Entry fee in dollars',
          error: fees(visit).problems.get(tid),
          hint:
            minCents !== null &&
            maxCents !== null &&
            `Fees run from ${formatMoneyShort(minCents)} to ${formatMoneyShort(maxCents)}`,
        },
        (own) => html`
          <span class="qlmr-oh-fee__amount">
            <span aria-hidden="true">$</span>
            <input type="text" inputmode="decimal" maxlength="10" placeholder="12.50" autocomplete="off"${own}${attributes({ 'aria-label': `Entry fee in dollars for ${name}`, disabled })}>
          </span>`,
      )}
      ${button('Set Fee', { look: 'primary', submits: true, disabled })}
      ${entryFee && button('Clear Fee', { disabled, on: on.action('ef-clear', { tid }) })}
    </form>`;
}

function drawFee(visit: ShopVisit, tournament: Tournament, record: EntryFeesRecord): Markup {
  const { tournamentId: tid, status, entryFee, locked, paidSeats, pendingSeats } = tournament;
  // The substitute name is also handed to the form, whose field label for screen readers is built
  // from it.
  const name = tournament.name || 'Tournament';
  // Without a fee this stays empty, and the chip then reads "Free entry" in the other colour.
  const fee = entryFee && { entryType: 'paid', entryFee };
  // The lock alone decides between note and form. A running tournament can therefore still get a
  // fee as long as it is not locked.
  return html`
    <li class="qlmr-oh-fee" data-key="${tid}">
      <div class="qlmr-oh-fee__head">
        <h3>${name}</h3>
        ${status && hubChip(statusLabel(status), 'status')}
        ${hubChip(entryChip(fee), fee ? 'ok' : 'cat')}
      </div>
      ${facts(
        {
          Fee: entryFee ? formatMoney(entryFee.cents) : 'Free',
          Players: `Paid ${formatCount(paidSeats)} · Pending ${formatCount(pendingSeats)}`,
        },
        'columns',
      )}
      ${outcome(visit, placeOf({ tid }))}
      ${
        locked
          ? html`
              <p class="qlmr-oh-fee__lock">
                ${icon('lock')} Locked — a player has paid. Refund paid players to change the fee.
              </p>`
          : drawForm(visit, { ...tournament, name }, record)
      }
    </li>`;
}

/** The entry fees of the tournaments at the shop. */
export const entryFees: Section = {
  draw(visit) {
    if (!shopAllows(visit.shop, 'entryFees.manage')) {
      return panel({ title: 'Entry fees' }, empty("You do not have access to this shop's entry fees."));
    }
    const { record, error, isLoading } = fees(visit);
    // Comes before the record, so a failed load shows the error with a button for trying again.
    if (error) return failed(error, on.action('ef-refresh'), 'Try Again');
    const waiting = (isLoading || !record) && loading('Loading entry fees...');
    // On the first load there is nothing but the loading line; on later ones that line stands
    // above the previous record.
    if (!record) return waiting;
    const { tournaments, bounds } = record;
    // An empty text means there is no fee to state, and the closing note is then dropped.
    const fee = seatFee(bounds.platformFeeCentsPerSeat);
    return html`
      ${waiting}
      ${drawReadiness(visit, record)}
      ${panel(
        { title: 'Entry fees', key: 'fees' },
        tournaments.length === 0
          ? empty('No tournaments to charge for yet. Tournaments tagged to your shop appear here.')
          : html`<ul class="qlmr-oh-fees">${tournaments.map((one) => drawFee(visit, one, record))}</ul>`,
      )}
      ${buttonRow(button('Refresh', { disabled: isBusy(visit, FEES), on: on.action('ef-refresh') }))}
      ${
        fee !== '' &&
        html`
          <p class="qlmr-oh-note">
            Quillmoor keeps ${fee} for each paying player, on every event that charges entry. Online payments: taken automatically from each entry. Cash players: added to your shop's monthly bill.
          </p>`
      }`;
  },
  on: [on],
  load,
};
