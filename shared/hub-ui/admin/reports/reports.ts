/*
 * Runs the queue of player reports: a filtered, paged list in which one report at a time can be
 * read, closed, answered with a mute or ban, or stripped of its evidence. One state object per
 * visit holds the filter, the page, the loaded reports and what belongs to the open one. Event
 * handlers change that state, and those that alter the list or a report end in loadReports, which
 * fetches the page anew for the draw functions. Switching reports has to go through open(), as it
 * also puts away the chat context and evidence of the one read before.
 */
import { displayPlayerName } from '#shared/account/deleted-players';
import {
  type AdminReport,
  AdminReportsAnswer,
  type CloseReportRequest,
  REPORT_STATUSES,
  REPORTS_PER_PAGE,
  type ReportStatus,
} from '#shared/api/admin-reports';
import { evidencePurgeText, evidenceRequestChip } from '#shared/evidence/report-evidence';
import { banDecision, banForm } from '#shared/hub-ui/admin/ban-form';
import { decision, forgetVerdict, verdict } from '#shared/hub-ui/admin/decision';
import { load, whenLoaded } from '#shared/hub-ui/admin/loading';
import {
  caseRow,
  pageCount,
  pager,
  playerLink,
  REPORT_STATUS_OPTIONS,
  reportStatusChip,
} from '#shared/hub-ui/admin/pieces';
import { isAdmin, viewerRole } from '#shared/hub-ui/admin/viewer';
import type { Section, Visit } from '#shared/hub-ui/hub';
import { hubChip } from '#shared/hub-ui/hub-pieces';
import { formatHubWhen } from '#shared/hub-ui/hub-texts';
import { html, type Markup } from '#shared/lib/markup';
import { isOneOf } from '#shared/lib/records';
import { type BanScope, canPlatformBan } from '#shared/permissions/platform-roles';
import { button, buttonRow, type Content } from '#shared/ui/kit/button';
import { textArea } from '#shared/ui/kit/fields';
import { empty } from '#shared/ui/kit/notices';
import { panel } from '#shared/ui/kit/panel';
import { segmented } from '#shared/ui/kit/segmented';
import { kept } from '#shared/ui/page-module/kept';
import { pageEvents } from '#shared/ui/page-module/page-events';
import { chatContext, contextEvents, leaveContext } from './chat-context';
import { evidenceEvents, evidencePanel, leaveEvidence } from './evidence/evidence';
import { reportSourceLabel } from './report-source';

/**
 * `notes` is the text being typed, which may differ from the saved adminNotes until the report is
 * closed.
 */
const own = kept((_: Visit) => ({
  filter: 'PENDING' as ReportStatus,
  page: 1,
  total: 0,
  /** Null until they have come. */
  reports: null as AdminReport[] | null,
  /** The one that is read, or "". */
  openId: '',
  notes: '',
  /** What the form below the report is for. */
  banScope: null as BanScope | null,
}));

function openReport(visit: Visit): AdminReport | undefined {
  const { reports, openId } = own(visit);
  // Looked up by id each time and not stored, so after a reload it is the fresh report, or
  // undefined if that is no longer on the page.
  return reports?.find(({ id }) => id === openId);
}

function open(visit: Visit, id: string): void {
  const queue = own(visit);
  queue.openId = id;
  queue.banScope = null;
  // Needs the new openId in place, since openReport goes by it. With an empty id no report is
  // found and the notes become empty.
  queue.notes = openReport(visit)?.adminNotes ?? '';
  leaveContext(visit);
  leaveEvidence(visit);
}

/** Whether administrators can look at what was handed in about the match. */
function hasEvidence({ status, evidencePurgesAt, gameId, evidenceRequests }: AdminReport): boolean {
  // Any status but the two closing ones counts as open. An ACTIONED report with one uploaded
  // request, a purge date and a game therefore still has evidence; once RESOLVED it has none, even
  // if the other fields are unchanged.
  const isOpen = status !== 'RESOLVED' && status !== 'DISMISSED';
  const isThere = evidenceRequests.some((request) => request.status === 'uploaded');
  return isOpen && isThere && evidencePurgesAt !== null && gameId !== '';
}

/**
 * The `satisfies` makes the compiler demand an entry for each status a report can be closed with.
 */
const CLOSINGS = {
  RESOLVED: { yes: 'Resolve', done: 'Report resolved.' },
  DISMISSED: { yes: 'Dismiss', done: 'Report dismissed.' },
} as const satisfies Record<CloseReportRequest['status'], object>;

const on = pageEvents<Visit>()({
  actions: {
    filter({ status }: { status: string }, visit) {
      // The status arrives as a plain string from the page. The check narrows it to ReportStatus
      // before it goes into the state and the request path.
      if (!isOneOf(REPORT_STATUSES, status)) return;
      // Starts at page 1, as the old page number may not exist under the new filter. Null reports
      // bring back the loading state, so rows of the old filter aren't shown under the new one.
      Object.assign(own(visit), { filter: status, page: 1, reports: null });
      open(visit, '');
      forgetVerdict(visit);
      return loadReports(visit);
    },
    page({ page }: { page: string }, visit) {
      // Action values come back as strings, while the state counts pages in numbers.
      Object.assign(own(visit), { page: Number(page), reports: null });
      open(visit, '');
      return loadReports(visit);
    },
    open({ id }: { id: string }, visit) {
      // A click on the report that is already open closes it. Either way open() resets notes, ban
      // form, context and evidence.
      open(visit, own(visit).openId === id ? '' : id);
      forgetVerdict(visit);
    },
    form({ scope }: { scope: BanScope }, visit) {
      const queue = own(visit);
      // The same button pressed twice hides the form again: 'CHAT' gives 'CHAT', then null. The
      // other button switches the scope directly.
      queue.banScope = queue.banScope === scope ? null : scope;
    },
    close: decision<{ id: string; status: CloseReportRequest['status'] }>({
      ask({ status }, visit) {
        const { yes } = CLOSINGS[status];
        const name = displayPlayerName(openReport(visit)?.reported.displayName);
        return { message: `${yes} this report against ${name}? Closing deletes the evidence.`, yes };
      },
      send({ id, status }, visit) {
        // Three cases: typed notes are sent trimmed; emptied notes are sent as null if the report
        // had some, which tells the service to remove them; otherwise the field is left out. So
        // with saved notes "spam" and only blanks typed, the request carries adminNotes: null.
        const notes = own(visit).notes.trim();
        const request: CloseReportRequest = { status };
        if (notes !== '') request.adminNotes = notes;
        else if (openReport(visit)?.adminNotes) request.adminNotes = null;
        return visit.host.api('PATCH', `/admin/reports/${encodeURIComponent(id)}`, request);
      },
      failure: 'Could not update the report',
      async done(_, visit, { status }) {
        // Closes the report before the reload, so its notes, context and evidence are gone even if
        // the reload fails.
        open(visit, '');
        await loadReports(visit);
        return CLOSINGS[status].done;
      },
    }),
    deleteEvidence: decision<{ id: string }>({
      ask: () => ({
        message: 'Delete the evidence for this report now? This cannot be undone.',
        yes: 'Delete evidence',
      }),
      send({ id }, visit) {
        // Pictures and key go before the request is sent, and an opening still under way is
        // outdated. If the deletion fails, the passphrase has to be entered again.
        leaveEvidence(visit);
        return visit.host.api('DELETE', `/admin/reports/${encodeURIComponent(id)}/evidence`);
      },
      failure: 'Could not delete the evidence',
      // The reload brings the report's evidence fields up to date, on which hasEvidence and the
      // chips depend.
      async done(_, visit) {
        await loadReports(visit);
        return 'Evidence deleted.';
      },
    }),
  },
  inputs: {
    notes({ value }, visit) {
      own(visit).notes = value;
    },
  },
  forms: {
    ban: banDecision((visit) => {
      // Hides the form but leaves openId alone, so the report stays open if the reloaded page
      // still contains it.
      own(visit).banScope = null;
      leaveContext(visit);
      return loadReports(visit);
    }),
  },
});

async function loadReports(visit: Visit): Promise<void> {
  const queue = own(visit);
  const answer = await load(visit, `/admin/reports?status=${queue.filter}&page=${queue.page}`, {
    schema: AdminReportsAnswer,
    failure: 'Could not load reports',
  });
  // Without an answer, the queue keeps what it had.
  if (!answer) return;
  queue.reports = answer.reports;
  // Without a total from the service, the rows of this page are all that is counted.
  queue.total = answer.total ?? answer.reports.length;
  // Searches the list just stored. If the open report has dropped out of it, or its evidence has
  // gone, pictures and key must not stay behind; otherwise the evidence remains open across the
  // reload.
  const read = openReport(visit);
  if (!read || !hasEvidence(read)) leaveEvidence(visit);
  // Others may have closed the last of this page.
  const lastPage = Math.max(1, pageCount(queue, REPORTS_PER_PAGE));
  // Only an empty page beyond the last one is loaded again. On page 3, when the total now fills
  // just 2 pages, the answer is empty, so page becomes 2 and is fetched. The page number falls
  // with each round and never below 1, so this comes to an end.
  if (answer.reports.length > 0 || queue.page <= lastPage) return;
  queue.page = lastPage;
  await loadReports(visit);
}

/** What players have to say against each other and each other's messages. */
export const reports: Section<Visit> = {
  draw(visit) {
    const queue = own(visit);
    return panel(
      {
        title: 'Reports',
        helper: queue.reports && `${queue.total} total`,
        padding: 'none',
        actions: segmented({
          label: 'Status',
          options: REPORT_STATUS_OPTIONS,
          value: queue.filter,
          // Carries the chosen status to the `filter` action above.
          on: (status) => on.action('filter', { status }),
        }),
      },
      html`
        <div class="qlmr-oh-notices">${verdict(visit)}</div>
        ${whenLoaded(visit, queue.reports, (all) =>
          all.length === 0 ? empty('No reports found.') : all.map((report) => drawReport(report, visit)),
        )}
        ${pager(queue, REPORTS_PER_PAGE, (page) => on.action('page', { page }))}`,
    );
  },
  on: [on, contextEvents, evidenceEvents],
  enter: loadReports,
  leave: leaveEvidence,
};

function drawReport(report: AdminReport, visit: Visit): Markup {
  const { id, reporter, reported, reason, createdAt, status } = report;
  return caseRow(
    {
      key: id,
      title: `${displayPlayerName(reporter.displayName)} reported ${displayPlayerName(reported.displayName)}`,
      meta: [reason, formatHubWhen(createdAt)].filter(Boolean).join(' · '),
      facts: drawFacts(report),
      status: reportStatusChip(status),
      isOpen: own(visit).openId === id,
      on: on.action('open', { id }),
    },
    () => drawBody(report, visit),
  );
}

function drawFacts(report: AdminReport): Content {
  const { messageSource, channelKind, autoMuted, gameId, evidenceRequests } = report;
  // Depends on the time of drawing, so the text changes with a redraw and not by itself.
  const purge = evidencePurgeText(report, Date.now());
  // A request for which evidenceRequestChip gives nothing is left without a chip.
  const chips = evidenceRequests.map((request) => {
    const chip = evidenceRequestChip(request);
    return chip && hubChip(chip.label, chip.tone);
  });
  return html`
    ${hubChip(reportSourceLabel(messageSource, channelKind), 'cat')}
    ${autoMuted && hubChip('Auto-muted', 'warn')}
    ${gameId && html`<span>Game ${gameId}</span>`}
    ${chips}
    ${purge && html`<span>${purge}</span>`}`;
}

function drawBody(report: AdminReport, visit: Visit): Markup {
  const { id, reporter, reported, description, messageText, evidencePath, screenshotCount, adminNotes } =
    report;
  // The evidence panel takes both an administrator and a report that passes hasEvidence, the same
  // test by which loadReports puts evidence away. Its delete button leads to the `deleteEvidence`
  // action, which asks before it sends.
  return html`
    <p>Reporter: ${playerLink(visit, reporter)} · Reported: ${playerLink(visit, reported)}</p>
    ${description && html`<p class="qlmr-oh-case__text">${description}</p>`}
    ${messageText && html`<blockquote class="qlmr-oh-case__text">${messageText}</blockquote>`}
    ${chatContext(visit, report)}
    ${evidencePath && html`<p>Evidence: ${evidencePath} (${screenshotCount} screenshots)</p>`}
    ${adminNotes && html`<p>Admin notes: ${adminNotes}</p>`}
    ${isAdmin(visit) && hasEvidence(report) && evidencePanel(visit, report, on.action('deleteEvidence', { id }))}
    ${drawDecision(report, visit)}`;
}

function drawDecision({ id, status, reported }: AdminReport, visit: Visit): Content {
  // Closed reports get neither notes nor buttons. An ACTIONED one can still be resolved or
  // dismissed.
  if (status !== 'PENDING' && status !== 'ACTIONED') return null;
  const { notes, banScope } = own(visit);
  // Also false when the reported player has no id, as there is then nobody to mute or ban. This
  // hides the form too, even if banScope is still set.
  const isPending = status === 'PENDING' && reported.id !== '';
  // Asked for the ACCOUNT scope only, so a viewer without that right still sees Mute Player but
  // not Ban Player.
  const mayBan = canPlatformBan(viewerRole(visit), 'user', 'ACCOUNT');
  // Goes to both the drawn form and its event, so that the name shown and the player acted on are
  // the same.
  const target = { playerId: reported.id, name: reported.displayName };
  return html`
    ${textArea({
      name: 'notes',
      label: 'Admin notes (optional)',
      value: notes,
      on: on.input('notes'),
      control: { rows: 2, maxlength: 1000 },
    })}
    ${buttonRow(
      button('Resolve', { accent: 'green', on: on.action('close', { id, status: 'RESOLVED' }) }),
      button('Dismiss', { on: on.action('close', { id, status: 'DISMISSED' }) }),
      isPending && button('Mute Player', { accent: 'orange', on: on.action('form', { scope: 'CHAT' }) }),
      isPending &&
        mayBan &&
        button('Ban Player', { accent: 'red', on: on.action('form', { scope: 'ACCOUNT' }) }),
    )}
    ${isPending && banScope && banForm({ ...target, scope: banScope }, on.form('ban', { ...target, scope: banScope }))}`;
}
