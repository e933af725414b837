/*
 * Shows the billing report of one month and lets the viewer page through the months up to the
 * current one. The chosen month and its report are kept per visit. `loadReport` requests the
 * report for the kept month, and `draw` shows whatever is there, so changing the month means
 * storing it first and then loading. `drawReport` turns the report into a row of totals and a
 * series of tables, all built by `adminTable` from a map of columns.
 */
import { kept } from '#modules/kit/frame/kept';
import { pageEvents } from '#modules/kit/frame/page-events';
import { panel } from '#modules/kit/pieces/panel';
import { stat } from '#modules/kit/pieces/stat';
import { verdict } from '#modules/organizer-hub/admin/decision';
import { loadSection, whenLoaded } from '#modules/organizer-hub/admin/loading';
import type { Direction } from '#modules/organizer-hub/admin/pager';
import type { Section, Visit } from '#modules/organizer-hub/hub';
import { formatCount, formatHubDate, formatHubWhen } from '#modules/organizer-hub/hub-texts';
import { currentMonth, monthPager, shiftMonth } from '#modules/organizer-hub/month-pager';
import { BillingReport } from '#shared/api/admin-billing';
import { html, type Markup } from '#shared/lib/markup';
import { formatMoney } from '#shared/lib/money';
import { cutText } from '#shared/lib/texts';
import './billing-report.css';

/**
 * A null `report` means that none has been loaded for `month` yet.
 */
const own = kept((_: Visit) => ({
  month: currentMonth(),
  report: null as BillingReport | null,
}));

async function loadReport(visit: Visit): Promise<void> {
  const report = await loadSection(visit, `/admin/billing/report?month=${own(visit).month}`, {
    schema: BillingReport,
    failure: 'Could not load the billing report',
  });
  // Without a result the kept report stays as it is. After a change of month that is null, so no
  // figures of another month appear.
  if (report) own(visit).report = report;
}

const on = pageEvents<Visit>()({
  actions: {
    'ad-bill-month'({ dir }: { dir: Direction }, visit) {
      // "prev" goes one month back, any other direction one month forward.
      const month = shiftMonth(own(visit).month, dir === 'prev' ? -1 : 1);
      // Months are text such as "2025-01", with the year first and two digits for the month, so
      // comparing them as text gives their order in time. "2025-02" is greater than "2025-01" and
      // is refused in January 2025.
      if (!month || month > currentMonth()) return;
      // Both change together, before loading: the old figures must not stand under the new month,
      // and `loadReport` reads the month from here.
      Object.assign(own(visit), { month, report: null });
      return loadReport(visit);
    },
  },
});

/** Column heading → the function that returns a row's cell. */
type Columns<Row> = Readonly<Record<string, (row: Row) => string>>;

/**
 * Builds a panel with a table, or with the text `none` if there are no rows. The keys of `columns`
 * give the headings and their order, and each cell repeats its heading in `data-label`. A cell
 * whose function returns "" shows a dash, so column functions needn't handle missing text
 * themselves.
 */
function adminTable<Row>(title: string, rows: readonly Row[], none: string, columns: Columns<Row>): Markup {
  const names = Object.keys(columns);
  return panel(
    { title, padding: 'none' },
    rows.length === 0
      ? html`<p class="qlmr-oh-hint">${none}</p>`
      : html`
        <div class="qlmr-oh-bill">
          <table class="qlmr-table">
            <thead><tr>${names.map((name) => html`<th>${name}</th>`)}</tr></thead>
            <tbody>
              ${rows.map(
                (row) =>
                  html`<tr>${names.map((name) => html`<td data-label="${name}">${columns[name]?.(row) || '—'}</td>`)}</tr>`,
              )}
            </tbody>
          </table>
        </div>`,
  );
}

function adminValueText(details: unknown): string {
  // Text is shown without quotes, other values as JSON: `{ days: 3 }` becomes `{"days":3}`. Null
  // is turned into undefined because `JSON.stringify` would make the word "null" of it. For
  // undefined it returns undefined, which becomes "" below and then a dash in the table.
  const text = typeof details === 'string' ? details : JSON.stringify(details ?? undefined);
  return cutText(text ?? '', 200);
}

type Invoice = BillingReport['invoices'][number];

function cycleText({ period, cycleStart, cycleEnd }: Invoice): string {
  const start = formatHubDate(cycleStart);
  // A named period wins over the dates. Otherwise the two dates are joined, or the start stands
  // alone if the end is empty. Without a start the result is empty, even if there is an end.
  return period || (start && [start, formatHubDate(cycleEnd)].filter(Boolean).join(' – '));
}

type EntryTypes = BillingReport['entryTypes']['byShop'][number];

/**
 * Shared by the table of totals and the table by shop, so that both keep the same columns.
 */
const BILLING_ENTRY_TYPE_COLUMNS: Columns<EntryTypes> = {
  Shop: ({ shopName }) => shopName,
  'Free events': ({ free }) => formatCount(free.events),
  'Free seats': ({ free }) => formatCount(free.seats),
  'Paid events': ({ paid }) => formatCount(paid.events),
  'Paid seats': ({ paid }) => formatCount(paid.seats),
  // Money comes from the paid entries alone. Free ones are only counted.
  Gross: ({ paid }) => formatMoney(paid.grossCents),
  'Our fees': ({ paid }) => formatMoney(paid.platformFeeCents),
};

/** The payments of players in one month. */
export const adminBillingReport: Section<Visit> = {
  draw(visit) {
    const { month, report } = own(visit);
    // The month buttons are drawn outside `whenLoaded`, so they don't depend on a report being
    // there.
    return html`
      ${monthPager(month, (dir) => on.action('ad-bill-month', { dir }))}
      ${verdict(visit)}
      ${whenLoaded(visit, report, drawReport)}`;
  },
  on: [on],
  load: loadReport,
};

function drawReport(report: BillingReport): Markup {
  // The lists are used without checks, so the schema must supply them even if an answer leaves
  // them out, as in a month without payments.
  const { totals, byShop, comps, flags, failedRefunds, invoices, blockedShops, entryTypes } = report;
  // The totals have no shop name, so the table below gets a single row named "All shops". Without
  // totals it gets no rows and shows its empty text.
  const allShops = entryTypes.totals;
  return html`
    ${panel(
      { title: 'Totals' },
      html`
        <div class="qlmr-statrow">
          ${stat({ label: 'Card fees', value: formatMoney(totals.onlineFeeCents) })}
          ${stat({ label: 'Cash fees', value: formatMoney(totals.cashFeeCents) })}
          ${stat({ label: 'Refunded fees', value: formatMoney(totals.refundedFeeCents) })}
          ${stat({ label: 'Net fees', value: formatMoney(totals.netFeeCents) })}
        </div>`,
    )}
    ${adminTable('By shop', byShop, 'No activity this month.', {
      Shop: ({ shopName }) => shopName,
      'Card fees': ({ onlineFeeCents }) => formatMoney(onlineFeeCents),
      'Cash fees': ({ cashFeeCents }) => formatMoney(cashFeeCents),
      'Paid seats': ({ paidSeats }) => formatCount(paidSeats),
      'Comp seats': ({ compSeats }) => formatCount(compSeats),
    })}
    ${adminTable('Comps', comps, 'No comps.', {
      Tournament: ({ name }) => name,
      Shop: ({ shopName }) => shopName,
      'Comp seats': ({ compSeats }) => formatCount(compSeats),
      'Paid seats': ({ paidSeats }) => formatCount(paidSeats),
    })}
    ${adminTable('Flags', flags, 'No flags.', {
      When: ({ createdAt }) => formatHubWhen(createdAt),
      Shop: ({ shopName }) => shopName,
      Flag: ({ action }) => action,
      Details: ({ details }) => adminValueText(details),
    })}
    ${adminTable('Failed refunds', failedRefunds, 'No failed refunds.', {
      Shop: ({ shopName }) => shopName,
      Entry: ({ entryId }) => entryId.slice(0, 8),
      Attempts: ({ attempts }) => formatCount(attempts),
      'Last error': ({ lastError }) => lastError,
      Updated: ({ updatedAt }) => formatHubWhen(updatedAt),
    })}
    ${adminTable('Cash invoices', invoices, 'No invoices.', {
      Shop: ({ shopName }) => shopName,
      Cycle: cycleText,
      State: ({ state }) => state,
      Amount: ({ amountCents }) => formatMoney(amountCents),
    })}
    ${adminTable('Blocked shops', blockedShops, 'No blocked shops.', {
      Shop: ({ shopName }) => shopName,
      'Blocked since': ({ since }) => formatHubWhen(since),
      'Open invoices': ({ openInvoices }) => formatCount(openInvoices),
      'Open amount': ({ openCents }) => formatMoney(openCents),
    })}
    ${adminTable(
      'Free vs paid entry',
      allShops ? [{ ...allShops, shopName: 'All shops' }] : [],
      'No events this month.',
      BILLING_ENTRY_TYPE_COLUMNS,
    )}
    ${adminTable(
      'By shop and entry type',
      entryTypes.byShop,
      'No events this month.',
      BILLING_ENTRY_TYPE_COLUMNS,
    )}`;
}
