/*
 * Keeps and draws the admin queue of reports about shops. One state per visit holds the filter,
 * the page, the loaded reports and the one that is open; the handlers change it, loadShopReports
 * fills it from the service, and drawShopReports draws from it. A new filter or page empties the
 * list and closes the open report before loading. Resolving, dismissing or handing a shop over
 * loads the queue again, since a report may then no longer belong under the chosen status.
 */
import { displayPlayerName } from '#shared/account/deleted-players';
import { REPORT_STATUSES, type ReportStatus } from '#shared/api/admin-reports';
import {
  type AdminShopReport,
  AdminShopReportsAnswer,
  type CloseShopReportRequest,
  SHOP_REPORTS_PER_PAGE,
  TransferShopAnswer,
} from '#shared/api/admin-shops';
import { decision, forgetVerdict } from '#shared/hub-ui/admin/decision';
import { load, whenLoaded } from '#shared/hub-ui/admin/loading';
import {
  caseRow,
  pageCount,
  pager,
  REPORT_STATUS_OPTIONS,
  reportStatusChip,
} from '#shared/hub-ui/admin/pieces';
import type { Visit } from '#shared/hub-ui/hub';
import { formatHubWhen, shopPlace } from '#shared/hub-ui/hub-texts';
import { html, type Markup } from '#shared/lib/markup';
import { isOneOf, ownValue } from '#shared/lib/records';
import { pluralWord } from '#shared/lib/texts';
import { SHOP_REPORT_REASON_LABELS } from '#shared/shops/shop-labels';
import { button, buttonRow, type Content } from '#shared/ui/kit/button';
import { textArea } from '#shared/ui/kit/fields';
import { empty } from '#shared/ui/kit/notices';
import { segmented } from '#shared/ui/kit/segmented';
import { broughtBy } from '#shared/ui/page-module/host-api';
import { kept } from '#shared/ui/page-module/kept';
import { pageEvents } from '#shared/ui/page-module/page-events';

/**
 * Null reports mean that nothing has been loaded for this filter and page, which is drawn
 * differently from an empty list. At most one report is open, so a single notes text and a single
 * isGiving serve whichever it is.
 */
const own = kept((_: Visit) => ({
  filter: 'PENDING' as ReportStatus,
  page: 1,
  total: 0,
  reports: null as AdminShopReport[] | null,
  openId: '',
  notes: '',
  /** Whether the box is open that hands the shop over. */
  isGiving: false,
}));

/**
 * Encoding keeps an id with a slash or a question mark within its own segment, which matters as
 * transfer appends another segment after it.
 */
const pathOf = (id: string) => `/admin/shop-reports/${encodeURIComponent(id)}`;

/**
 * Opens a report, or none when no row has the id. The notes start again from what that report has
 * stored and the transfer box closes, so that neither text nor an open box carries over from the
 * report before.
 */
function open(visit: Visit, id: string): void {
  const queue = own(visit);
  const notes = queue.reports?.find((report) => report.id === id)?.adminNotes ?? '';
  Object.assign(queue, { openId: id, notes, isGiving: false });
}

/**
 * The verb serves both the question and its button. The satisfies clause turns a closing status
 * without an entry here into a type error.
 */
const CLOSINGS = {
  RESOLVED: { yes: 'Resolve', done: 'Report resolved.' },
  DISMISSED: { yes: 'Dismiss', done: 'Report dismissed.' },
} as const satisfies Record<CloseShopReportRequest['status'], object>;

const on = pageEvents<Visit>()({
  inputs: {
    // closeReport reads the notes from the state and not from the field, so each input has to be
    // stored here.
    shopNotes({ value }, visit) {
      own(visit).notes = value;
    },
  },
  actions: {
    // The status comes back from the page as a plain string, so it is checked before it is stored
    // as a filter; an unknown one changes nothing.
    listReports({ status }: { status: string }, visit) {
      if (!isOneOf(REPORT_STATUSES, status)) return;
      // Back to page 1, as a later page of one status may not exist in another. The list is
      // emptied before loading so that rows of the old status do not stand under the new filter.
      Object.assign(own(visit), { filter: status, page: 1, reports: null });
      open(visit, '');
      forgetVerdict(visit);
      return loadShopReports(visit);
    },
    // The page arrives as text and is stored as a number, since loadShopReports compares it with
    // the last page. The total stays as it was, so the pager still has a count while the new page
    // is on its way.
    pageOfReports({ page }: { page: string }, visit) {
      Object.assign(own(visit), { page: Number(page), reports: null });
      open(visit, '');
      return loadShopReports(visit);
    },
    // Pressing the open row closes it. Either way open() sets the notes anew, so text that was
    // typed but not sent is dropped.
    openReport({ id }: { id: string }, visit) {
      open(visit, own(visit).openId === id ? '' : id);
      forgetVerdict(visit);
    },
    // Both the button that shows the transfer box and the box's Cancel come here, hence a toggle.
    give(_, visit) {
      const queue = own(visit);
      queue.isGiving = !queue.isGiving;
      forgetVerdict(visit);
    },
    closeReport: decision<{ id: string; shop: string; status: CloseShopReportRequest['status'] }>({
      // The shop's name travels with the event for this question alone; the request needs only the
      // id and the status.
      ask({ shop, status }) {
        const { yes } = CLOSINGS[status];
        return { message: `${yes} this report about "${shop}"?`, yes };
      },
      send({ id, status }, visit) {
        const notes = own(visit).notes.trim();
        // Spreading an empty text adds no key, so notes of nothing but spaces are left out of the
        // request. Resolving with "  ok " sends { status: 'RESOLVED', notes: 'ok' }.
        const request: CloseShopReportRequest = { status, ...(notes && { notes }) };
        return visit.host.api('PATCH', pathOf(id), request);
      },
      failure: 'Could not update the report',
      async done(_, visit, { status }) {
        // The report is closed before the reload, because under the PENDING filter it is no longer
        // in the list that comes back.
        open(visit, '');
        await loadShopReports(visit);
        return CLOSINGS[status].done;
      },
    }),
    /** The box that it stands in has asked already. */
    transfer: decision<{ id: string }>({
      send: ({ id }, { host }) => host.api('POST', `${pathOf(id)}/transfer-owner`),
      failure: 'Could not give the shop to the reporter',
      async done(answer, visit) {
        // An answer that can not be read, or one without these counts, is told as zero moved and
        // zero cancelled: the transfer itself has succeeded by then.
        const { tournamentsReassigned: moved = 0, coKeysCleared: keys = 0 } =
          broughtBy(answer, TransferShopAnswer) ?? {};
        open(visit, '');
        await loadShopReports(visit);
        return [
          'The shop now belongs to the reporter.',
          `${moved} live ${pluralWord(moved, 'tournament', 'tournaments')} moved to them.`,
          `${keys} co-owner ${pluralWord(keys, 'key', 'keys')} cancelled.`,
        ].join(' ');
      },
    }),
  },
});

export const shopReportEvents = on;

/**
 * Loads the page that the state names, and steps back when that page lies past the end. The part
 * name 'reports' has to match the one that drawShopReports gives to whenLoaded.
 */
export async function loadShopReports(visit: Visit): Promise<void> {
  const queue = own(visit);
  const answer = await load(visit, `/admin/shop-reports?status=${queue.filter}&page=${queue.page}`, {
    schema: AdminShopReportsAnswer,
    failure: 'Could not load shop reports',
    part: 'reports',
  });
  if (!answer) return;
  queue.reports = answer.reports;
  // Without a total from the service, the rows of this page are all that can be counted.
  queue.total = answer.total ?? answer.reports.length;
  // At least 1, so that an empty queue still stands on page 1 and not on page 0.
  const lastPage = Math.max(1, pageCount(queue, SHOP_REPORTS_PER_PAGE));
  // With 20 to a page, resolving the only report of page 3 lowers the total from 41 to 40: the
  // answer for page 3 is empty, lastPage is 2, and page 2 is loaded instead. The repeat comes to
  // an end because it happens only when the page number goes down, and page 1 is never past the
  // last one.
  if (answer.reports.length > 0 || queue.page <= lastPage) return;
  queue.page = lastPage;
  await loadShopReports(visit);
}

/** What players have to say about shops, and who owns them. */
export function drawShopReports(visit: Visit): Markup {
  const queue = own(visit);
  return html`
    <div class="qlmr-oh-filters">
      ${segmented({
        label: 'Status',
        options: REPORT_STATUS_OPTIONS,
        value: queue.filter,
        on: (status) => on.action('listReports', { status }),
      })}
      ${queue.reports && html`<span class="qlmr-oh-note">${queue.total} total</span>`}
    </div>
    ${whenLoaded(
      visit,
      queue.reports,
      (all) =>
        all.length === 0 ? empty('No shop reports found.') : all.map((report) => drawReport(report, visit)),
      'reports',
    )}
    ${pager(queue, SHOP_REPORTS_PER_PAGE, (page) => on.action('pageOfReports', { page }))}`;
}

function drawReport(report: AdminShopReport, visit: Visit): Markup {
  const { id, shop, reporter, reason, createdAt, status } = report;
  // A known reason gets its label, an unknown one is shown as it came, and a missing one counts as
  // "other".
  const why = ownValue(SHOP_REPORT_REASON_LABELS, reason) ?? (reason || SHOP_REPORT_REASON_LABELS.other);
  return caseRow(
    {
      key: id,
      title: `${shop.name} reported by ${displayPlayerName(reporter.displayName)}`,
      meta: [why, formatHubWhen(createdAt)].filter(Boolean).join(' · '),
      status: reportStatusChip(status),
      isOpen: own(visit).openId === id,
      on: on.action('openReport', { id }),
    },
    () => drawBody(report, visit),
  );
}

/**
 * Filtering before joining leaves no stray dot where there is no email.
 */
function contactText({ displayName, email }: AdminShopReport['reporter']): string {
  return [displayPlayerName(displayName), email].filter(Boolean).join(' · ');
}

/**
 * A pending report gets the notes field and the buttons; a closed one shows its stored notes as
 * plain text.
 */
function drawBody(report: AdminShopReport, visit: Visit): Markup {
  const { id, shop, owner, reporter, description, status, adminNotes, reason } = report;
  // Without a shop id, or where the host has no link to give, the name is drawn as text and not as
  // a link.
  const address = shop.id && visit.host.link('shopPublic', shop.id);
  const place = shopPlace(shop);
  const isPending = status === 'PENDING';
  // Only a contest about ownership offers the handover. It is tested again beside isGiving, so the
  // box can not appear for another reason.
  const isContest = reason === 'ownership_contest';
  return html`
    <p>Shop: ${address ? html`<a href="${address}">${shop.name}</a>` : shop.name}${place && ` · ${place}`}</p>
    <p>Current owner: ${owner ? contactText(owner) : 'none'}</p>
    <p>Reporter: ${contactText(reporter)}</p>
    <p class="qlmr-oh-case__text">${description}</p>
    ${!isPending && adminNotes && html`<p>Admin notes: ${adminNotes}</p>`}
    ${
      isPending &&
      html`
        ${textArea({
          name: 'srepnotes',
          label: 'Admin notes (optional)',
          value: own(visit).notes,
          on: on.input('shopNotes'),
          control: { rows: 2, maxlength: 1000 },
        })}
        ${buttonRow(
          button('Resolve', {
            accent: 'green',
            on: on.action('closeReport', { id, shop: shop.name, status: 'RESOLVED' }),
          }),
          button('Dismiss', { on: on.action('closeReport', { id, shop: shop.name, status: 'DISMISSED' }) }),
          isContest && button('Give shop to reporter', { accent: 'red', on: on.action('give') }),
        )}
        ${isContest && own(visit).isGiving && drawTransfer(report)}`
    }`;
}

function drawTransfer({ id, shop, owner, reporter }: AdminShopReport): Content {
  const name = displayPlayerName(reporter.displayName);
  // Only a shop that has an owner has someone to lose their place, so the sentence leaves this out
  // otherwise.
  const removed = owner ? ` and removes ${displayPlayerName(owner.displayName)} from its staff` : '';
  return html`
    <div class="qlmr-oh-banform" role="group" aria-label="Give the shop">
      <h4 class="qlmr-oh-banform__title">Give ${shop.name} to ${name}?</h4>
      <p>
        This makes ${name} the shop's primary owner${removed}. Billing is not changed: the shop's payout setup stays
        exactly as it is, so the new owner may need to set billing up themselves.
      </p>
      ${buttonRow(
        button('Yes, give the shop', { look: 'danger', on: on.action('transfer', { id }) }),
        button('Cancel', { look: 'ghost', on: on.action('give') }),
      )}
    </div>`;
}
