/*
 * Draws a shop's billing statement from state that is kept for the visit. `loadStatement` is the
 * one place that fetches: it clears the old record, asks for the selected cycle and stores either
 * a record or an error text, from which the draw functions then build the markup. Choosing another
 * cycle or pressing "Refresh" goes through the same load. The list of cycles lives outside the
 * record, so the picker can still be drawn while a statement is loading or after a load has
 * failed.
 */
import { broughtBy } from '#modules/kit/frame/host-api';
import { kept } from '#modules/kit/frame/kept';
import { pageEvents } from '#modules/kit/frame/page-events';
import { shopPath } from '#modules/kit/frame/shop-path';
import { button, buttonRow } from '#modules/kit/pieces/button';
import { facts } from '#modules/kit/pieces/facts';
import { selectField } from '#modules/kit/pieces/fields';
import { heading } from '#modules/kit/pieces/heading';
import { empty, failed, skeleton } from '#modules/kit/pieces/notices';
import { panel } from '#modules/kit/pieces/panel';
import { stat } from '#modules/kit/pieces/stat';
import { type Section, type ShopVisit, shopAllows } from '#modules/organizer-hub/hub';
import { tournamentEntryChip } from '#modules/organizer-hub/hub-pieces';
import { formatCount, formatHubDate } from '#modules/organizer-hub/hub-texts';
import { BillingStatement } from '#shared/api/shop-billing';
import { html, type Markup } from '#shared/lib/markup';
import { formatMoney } from '#shared/lib/money';
import { entryFeeErrorText } from './billing-errors';
import { seatFee } from './shop-billing';
import './billing.css';

/**
 * `record` and `error` together tell the state: both empty means loading, and a load sets one of
 * them once its answer is in.
 */
const statements = kept((_: ShopVisit) => ({
  /** Null while loading. */
  record: null as BillingStatement | null,
  error: '',
  /** The billing cycles to choose from. They stay while another statement is loaded. */
  cycles: [] as BillingStatement['cycles'],
  /** The selected cycle; "" is the current one. */
  cycle: '',
}));

const on = pageEvents<ShopVisit>()({
  actions: { 'stmt-refresh': (_, visit) => loadStatement(visit) },
  changes: {
    'stmt-cycle'({ value }, visit) {
      // Must be stored before the load starts, because `loadStatement` takes the cycle from this
      // state and not from an argument.
      statements(visit).cycle = value;
      void loadStatement(visit);
    },
  },
});

/**
 * Clears the record and the error before the first wait, so that a redraw in the meantime shows
 * the skeleton and not figures of the previous cycle. Without an answer it stops there and leaves
 * both cleared.
 */
async function loadStatement(visit: ShopVisit): Promise<void> {
  if (!shopAllows(visit.shop, 'entryFees.manage')) return;
  const own = statements(visit);
  own.record = null;
  own.error = '';
  // The cycle is a string, so the first one, "0", still counts as chosen and gives `?cycle=0`,
  // while "" leaves the query out.
  const path = shopPath(visit.shop.id, 'billing', 'statement') + (own.cycle && `?cycle=${own.cycle}`);
  const answer = await visit.frame.ask(visit.host.api('GET', path), 'statement');
  if (!answer) return;
  own.record = broughtBy(answer, BillingStatement);
  // The picker uses the index as its value and index + 1 as a fallback label, so entries with a
  // negative or fractional index are dropped. A failed load leaves the earlier cycles in place,
  // and the user can pick another one.
  if (own.record) own.cycles = own.record.cycles.filter(({ index }) => Number.isInteger(index) && index >= 0);
  else own.error = entryFeeErrorText(answer);
}

type Cash = BillingStatement['cash'];

/** The amount that the shop still owes, with an explanation. */
function nextBill({ platformFeeCents, invoice }: Cash): [cents: number | null, source: string] {
  // Without an invoice the fees counted so far are what is owed, and they may be null. With one,
  // its state decides: an unpaid invoice of 1200 cents gives 1200, a paid or voided one gives 0,
  // whatever its amount.
  if (!invoice) return [platformFeeCents, 'Cash fees not yet paid this cycle'];
  const { state, amountCents } = invoice;
  if (state === 'paid') return [0, 'Invoice paid'];
  return state === 'void' ? [0, 'Invoice voided'] : [amountCents, 'Invoice not paid yet'];
}

/**
 * Null means unknown, and one unknown part makes the sum unknown, so that a partial sum is never
 * shown as the whole: 5000 and -700 give 4300, but 5000 and null give null.
 */
const sumOrNull = (first: number | null, second: number | null) =>
  first === null || second === null ? null : first + second;

/**
 * Refunds are subtracted by adding their negative. Null needs its own case there, since negating
 * null in JavaScript gives zero and unknown refunds would count as no refunds.
 */
function drawHeadline({ online, cash }: BillingStatement): Markup {
  const { grossCents, refundedCents } = online;
  const figures: [label: string, cents: number | null, source: string][] = [
    [
      'You collected',
      sumOrNull(grossCents, refundedCents === null ? null : -refundedCents),
      'Card payments minus refunds',
    ],
    ['Our fees', sumOrNull(online.platformFeeCents, cash.platformFeeCents), 'Card + cash player fees'],
    ['On your next bill', ...nextBill(cash)],
  ];
  // A figure of null gets no tile, whereas 0 does, such as the next bill after a paid invoice.
  return html`
    <div class="qlmr-statrow" data-key="headline">
      ${figures.map(
        ([label, cents, hint]) => cents !== null && stat({ label, value: formatMoney(cents), hint }),
      )}
    </div>`;
}

function drawPicker(visit: ShopVisit): Markup | false {
  const { record, cycles, cycle } = statements(visit);
  // An empty date is dropped along with its dash, so one known date stands alone. With neither,
  // the cycle with index 0 is called "Cycle 1".
  const options = cycles.map(({ index, start, end }) => {
    const dates = [formatHubDate(start), formatHubDate(end)].filter(Boolean).join(' – ');
    return { value: String(index), label: dates || `Cycle ${index + 1}` };
  });
  // The cycle of the loaded record wins over the selected one, so with "" selected the picker
  // shows which cycle the service answered with. While loading there is no record, and the user's
  // choice is shown. `??` keeps an index of 0.
  return (
    options.length > 0 &&
    selectField({
      name: 'cycle',
      label: 'Billing cycle',
      options,
      value: String(record?.cycle?.index ?? cycle),
      on: on.change('stmt-cycle'),
    })
  );
}

/**
 * A date that formats to an empty string takes its whole " - sent" or " - paid" part with it, so
 * an unpaid invoice ends after the amount.
 */
function invoiceText({ invoice }: Cash): string {
  if (!invoice) return 'No invoice yet. Cash fees are billed after your billing cycle ends.';
  const { state, amountCents, finalizedAt, paidAt } = invoice;
  const [sent, paid] = [formatHubDate(finalizedAt), formatHubDate(paidAt)];
  return `Invoice: ${state || '—'} (${formatMoney(amountCents)})${sent && ` - sent ${sent}`}${paid && ` - paid ${paid}`}`;
}

/**
 * Unlike the headline, these rows keep their labels when an amount is null, as the value goes
 * straight to the formatter.
 */
function drawFigures({ online, cash, comps, tournaments }: BillingStatement): Markup {
  return html`
    <div class="qlmr-oh-statement" data-key="figures">
      ${panel(
        { title: 'Card payments' },
        facts(
          {
            Entries: formatCount(online.entries),
            Seats: formatCount(online.seats),
            Collected: formatMoney(online.grossCents),
            Refunded: formatMoney(online.refundedCents),
            'Our fees': formatMoney(online.platformFeeCents),
          },
          'columns',
        ),
      )}
      ${panel(
        { title: 'Cash walk-ins' },
        html`
          <div class="qlmr-oh-money">
            ${facts({ Seats: formatCount(cash.seats), 'Our fees': formatMoney(cash.platformFeeCents) }, 'columns')}
            <p class="qlmr-oh-note">${invoiceText(cash)}</p>
          </div>`,
      )}
      ${panel({ title: 'Comps' }, facts({ 'Free seats': formatCount(comps.seats) }, 'columns'))}
    </div>
    ${panel(
      { title: 'By tournament', key: 'tournaments' },
      tournaments.length === 0
        ? empty('No paid entries in this billing cycle.')
        : html`<ul class="qlmr-oh-fees">${tournaments.map(drawTournament)}</ul>`,
    )}`;
}

function drawTournament(tournament: BillingStatement['tournaments'][number]): Markup {
  const { name, onlineSeats, cashSeats, compSeats, grossCents, platformFeeCents } = tournament;
  return html`
    <li class="qlmr-oh-fee">
      <div class="qlmr-oh-fee__head"><h3>${name || 'Tournament'}</h3> ${tournamentEntryChip(tournament)}</div>
      ${facts(
        {
          'Card seats': formatCount(onlineSeats),
          'Cash seats': formatCount(cashSeats),
          'Comp seats': formatCount(compSeats),
          Collected: formatMoney(grossCents),
          'Our fees': formatMoney(platformFeeCents),
        },
        'columns',
      )}
    </li>`;
}

function drawStatement(visit: ShopVisit): Markup {
  const { record, error } = statements(visit);
  const refresh = button('Refresh', { on: on.action('stmt-refresh') });
  // Tests for null exactly: while there is no record the expression is undefined, and the page
  // goes on to the skeleton or the error. A shop without an anchor date has no cycles to pick, so
  // this returns before the picker.
  if (record?.anchorAt === null) {
    return empty('No paid entries yet — your billing cycle starts with your first paid player.', {
      action: refresh,
    });
  }
  // Three blocks in the class of the headline row stand in for its three figures.
  const waiting = { count: 3, height: '6.5rem', className: 'qlmr-statrow', label: 'Loading statement...' };
  return html`
    ${error && failed(error, on.action('stmt-refresh'), 'Try Again')}
    ${record && drawHeadline(record)}
    ${!record && !error && skeleton(waiting)}
    <div class="qlmr-oh-cycle" data-key="cycle">${drawPicker(visit)}</div>
    ${record && html`${drawFigures(record)}${buttonRow(refresh)}`}`;
}

/** A monthly statement of players' payments and the service's fees. */
export const statement: Section = {
  // Checks the same permission as `loadStatement`, which sends no request without it. Without this
  // check such a user would see the loading skeleton with nothing on its way.
  draw(visit) {
    if (!shopAllows(visit.shop, 'entryFees.manage')) {
      return panel({ title: 'Statement' }, empty("You do not have access to this shop's statement."));
    }
    // Called without a shop's own fee, this gives the default of the host's library. It is "" when
    // that is zero or missing, and the note is then left out.
    const fee = seatFee();
    return html`
      ${heading('Statement', { level: 2, size: 'sm' })}
      ${drawStatement(visit)}
      ${fee !== '' && html`<p class="qlmr-oh-note">Per-player fees: ${fee} for each paying player.</p>`}`;
  },
  on: [on],
  load: loadStatement,
};
