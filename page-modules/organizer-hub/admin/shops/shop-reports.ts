/*
 * Lets administrators work through reports about shops, either closing them with notes or, if
 * ownership is contested, giving the shop to the reporter. `caseQueue` looks after the list,
 * paging, open report and notes. Closing goes through `queue.closing`, which asks for
 * confirmation; a transfer has its own confirmation box, opened by `isGiving`, and has to settle
 * the report in the queue itself. The events and some of the queue's functions are exported, so
 * the code around this list can load it, fold it and ask about unsaved notes.
 */
import { replace } from '#modules/kit/frame/edits';
import { broughtBy } from '#modules/kit/frame/host-api';
import { hostRules } from '#modules/kit/frame/host-rules';
import { kept } from '#modules/kit/frame/kept';
import { library } from '#modules/kit/frame/libraries';
import { pageEvents } from '#modules/kit/frame/page-events';
import { button, buttonRow, type Content } from '#modules/kit/pieces/button';
import { caseQueue, verdictButtons } from '#modules/organizer-hub/admin/case-queue';
import { decision, forgetVerdict } from '#modules/organizer-hub/admin/decision';
import { loadSection } from '#modules/organizer-hub/admin/loading';
import {
  caseRow,
  REPORT_STATUS_OPTIONS,
  reportStatusChip,
  toggles,
} from '#modules/organizer-hub/admin/pieces';
import type { Visit } from '#modules/organizer-hub/hub';
import { formatHubWhen, shopPlace } from '#modules/organizer-hub/hub-texts';
import type { ReportStatus } from '#shared/api/admin-reports';
import {
  type AdminShopReport,
  AdminShopReportsAnswer,
  type CloseShopReportRequest,
  SHOP_REPORTS_PAGE_SIZE,
  TransferShopAnswer,
} from '#shared/api/admin-shops';
import { html, type Markup } from '#shared/lib/markup';
import { ownValue, recordOf } from '#shared/lib/records';
import { countText } from '#shared/lib/texts';

/**
 * One flag per visit, not per report, so it has to be reset when the queue turns. Otherwise the
 * box would stand open under the next contested shop.
 */
const own = kept((_: Visit) => ({
  /** Whether the confirmation to transfer the shop is open. */
  isGiving: false,
}));

/**
 * Shared by closing and transferring; the latter appends its own segment after the encoded id.
 */
const pathOf = (id: string) => `/admin/shop-reports/${encodeURIComponent(id)}`;

/**
 * `part` keeps loading and errors apart from those of the shop listings, and has to match the one
 * given to `loadSection`. `notesName` becomes the name of the notes field.
 */
const queue = caseQueue<AdminShopReport, ReportStatus>({
  statuses: REPORT_STATUS_OPTIONS,
  first: 'PENDING',
  perPage: SHOP_REPORTS_PAGE_SIZE,
  none: 'No shop reports found.',
  notesName: 'srepnotes',
  part: 'reports',
  async bring(visit, { status, page }) {
    const answer = await loadSection(visit, `/admin/shop-reports?status=${status}&page=${page}`, {
      schema: AdminShopReportsAnswer,
      failure: 'Could not load shop reports',
      part: 'reports',
    });
    // A load without an answer is handed on unchanged rather than as an empty page, so a failure
    // doesn't look like "No shop reports found."
    return answer && { cases: answer.reports, total: answer.total };
  },
  onTurn(visit) {
    own(visit).isGiving = false;
  },
});

const closeShopReport = queue.closing({
  question: ({ shop }) => `this report about "${shop.name}"?`,
  // Blank notes are left out altogether, since spreading an empty string adds no keys: the request
  // is just `{ status: 'RESOLVED' }`. With "Moved" typed, `notes` is sent as well.
  send(visit, { id }, status, notes) {
    const request: CloseShopReportRequest = { status, ...(notes && { notes }) };
    return replace(visit.host, 'PATCH', pathOf(id), request);
  },
});

/** Needs no `ask`: its button is in a box that already asks for confirmation. */
const transferShopToReporter = decision<{ id: string }>({
  // Sends no body: the id in the path names the report, and with it the shop and the reporter.
  send: ({ id }, { host }) => host.api('POST', `${pathOf(id)}/transfer-owner`),
  failure: 'Could not give the shop to the reporter',
  // Counts that are absent, or an answer that can't be read, become 0 and not an error, because
  // the transfer itself has succeeded. An answer of `{}` reads "0 live tournaments moved to them."
  done(answer, visit, { id }) {
    const { tournamentsReassigned: moved = 0, coKeysCleared: keys = 0 } =
      broughtBy(answer, TransferShopAnswer) ?? {};
    // The transfer bypasses `queue.closing`, so the queue has to be told that this report is dealt
    // with. Its row folds and notes typed for it are discarded; without this they would still
    // count as unsaved.
    queue.settle(visit, id);
    return [
      'The shop now belongs to the reporter.',
      `${countText(moved, 'live tournament')} moved to them.`,
      `${countText(keys, 'co-owner key')} cancelled.`,
    ].join(' ');
  },
  reload: queue.load,
});

const on = pageEvents<Visit>()({
  actions: {
    'ad-srep-filter': queue.filter,
    'ad-srep-page': queue.turnPage,
    'ad-srep-toggle': queue.toggle,
    'ad-srep-act': closeShopReport,
    'ad-srep-give'(_: { id: string }, visit) {
      // The button works as a switch, so a second press closes the box again. The old verdict
      // goes, as it would otherwise stand beside a new question.
      own(visit).isGiving = !own(visit).isGiving;
      forgetVerdict(visit);
    },
    'ad-srep-give-cancel'(_: { id: string }, visit) {
      own(visit).isGiving = false;
    },
    'ad-srep-give-go': transferShopToReporter,
  },
  inputs: { 'ad-notes': queue.note },
});

export const shopReportEvents = on;
export const loadShopReports = queue.load;
export const foldShopReports = queue.fold;
export const unsavedNotes = queue.unsaved;

/** Reports by players about shops. */
export function drawShopReports(visit: Visit): Markup {
  return html`
    <div class="qlmr-oh-filters">
      ${queue.drawFilter(visit, (filter) => on.action('ad-srep-filter', { filter }))}
      <span class="qlmr-oh-note">${queue.drawTotal(visit)}</span>
    </div>
    ${queue.draw(
      visit,
      (report) => drawReport(report, visit),
      (dir) => on.action('ad-srep-page', { dir }),
    )}`;
}

function drawReport(report: AdminShopReport, visit: Visit): Markup {
  const { id, shop, reporter, reason, createdAt, status } = report;
  const labels = recordOf(library('shops').SHOP_REPORT_REASON_LABELS);
  // A reason without a label is shown as its raw code, and an empty one as "Other". The
  // parentheses are required, because `??` and `||` can't be mixed without them.
  const why = ownValue<string>(labels, reason) ?? (reason || 'Other');
  // The title names the shop first, as that is what the report is about. The body is passed as a
  // function, so `caseRow` can leave it unbuilt while the row is folded.
  return caseRow(
    {
      key: id,
      isOpen: queue.isOpen(visit, report),
      on: on.action('ad-srep-toggle', { id }),
      title: `${shop.name} reported by ${hostRules.displayPlayerName(reporter.displayName)}`,
      meta: [why, formatHubWhen(createdAt)].filter(Boolean).join(' · '),
      status: reportStatusChip(status),
    },
    () => drawBody(report, visit),
  );
}

/**
 * Without an email the name stands alone, with no separator after it.
 */
function contactText({ displayName, email }: AdminShopReport['reporter']): string {
  return [hostRules.displayPlayerName(displayName), email].filter(Boolean).join(' · ');
}

function drawBody(report: AdminShopReport, visit: Visit): Markup {
  const { id, shop, owner, reporter, description, status, adminNotes, reason } = report;
  // Without a shop id there is no page to link to, and the name is shown as plain text.
  const address = shop.id && visit.host.link('shopPublic', shop.id);
  const place = shopPlace(shop);
  // Decides between two views of the notes: a pending report has the field to write them, a closed
  // one shows those that were saved.
  const isPending = status === 'PENDING';
  // Giving the shop away is offered for this reason alone. The box checks it again together with
  // `isGiving`, so the flag by itself doesn't open it under another kind of report.
  const isContest = reason === 'ownership_contest';
  const { isGiving } = own(visit);
  return html`
    <p>Shop: ${address ? html`<a href="${address}">${shop.name}</a>` : shop.name}${place && ` · ${place}`}</p>
    <p>Current owner: ${owner ? contactText(owner) : 'none'}</p>
    <p>Reporter: ${contactText(reporter)}</p>
    ${description && html`<p class="qlmr-oh-case__text">${description}</p>`}
    ${!isPending && adminNotes && html`<p>Admin notes: ${adminNotes}</p>`}
    ${
      isPending &&
      html`
        ${queue.drawNotes(visit, on.input('ad-notes'))}
        ${buttonRow(
          verdictButtons((verdict) => on.action('ad-srep-act', { id, status: verdict })),
          isContest &&
            button('Give shop to reporter', {
              accent: 'red',
              on: toggles(on.action('ad-srep-give', { id }), isGiving),
            }),
        )}
        ${isContest && isGiving && drawTransfer(report)}`
    }`;
}

/**
 * A shop may have no owner. The sentence then ends after "primary owner"; with Rook as owner it
 * goes on "and removes Rook from its staff".
 */
function drawTransfer({ id, shop, owner, reporter }: AdminShopReport): Content {
  const name = hostRules.displayPlayerName(reporter.displayName);
  const removed = owner
    ? ` and removes ${hostRules.displayPlayerName(owner.displayName)} from its staff`
    : '';
  return html`
    <div class="qlmr-oh-banform" role="group" aria-label="Give the shop">
      <h4 class="qlmr-oh-banform__title">Give ${shop.name} to ${name}?</h4>
      <p>
        This makes ${name} the shop's primary owner${removed}. Billing is not changed: the shop's payout setup stays
        exactly as it is, so the new owner may need to set billing up themselves.
      </p>
      ${buttonRow(
        button('Yes, give the shop', { look: 'danger', on: on.action('ad-srep-give-go', { id }) }),
        button('Cancel', { look: 'ghost', on: on.action('ad-srep-give-cancel', { id }) }),
      )}
    </div>`;
}
