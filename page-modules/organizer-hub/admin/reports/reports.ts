/*
 * Shows administrators the reports about players and carries out their decisions: closing a
 * report, muting or banning the reported player, deleting evidence. `caseQueue` looks after the
 * list, filter, page, open report and notes, while this code supplies the request, the question
 * and the drawing. Drawn buttons carry an action name and an id, which lead to the handlers in
 * `on`; a ban or an evidence deletion then comes back through `loadReports`. The open form, the
 * chat context and the evidence belong to the visit, so they have to be dropped when the queue
 * turns.
 */
import { replace } from '#modules/kit/frame/edits';
import { hostRules } from '#modules/kit/frame/host-rules';
import { kept } from '#modules/kit/frame/kept';
import { library } from '#modules/kit/frame/libraries';
import { pageEvents } from '#modules/kit/frame/page-events';
import { button, buttonRow, type Content } from '#modules/kit/pieces/button';
import { panel } from '#modules/kit/pieces/panel';
import { applyBan, banForm } from '#modules/organizer-hub/admin/ban-form';
import { caseQueue, verdictButtons } from '#modules/organizer-hub/admin/case-queue';
import { verdict } from '#modules/organizer-hub/admin/decision';
import { loadSection } from '#modules/organizer-hub/admin/loading';
import {
  caseRow,
  hubPlayerLinkHtml,
  REPORT_STATUS_OPTIONS,
  reportStatusChip,
  toggles,
} from '#modules/organizer-hub/admin/pieces';
import { adminPlatformRole, isPlatformAdmin } from '#modules/organizer-hub/admin/viewer';
import type { Section, Visit } from '#modules/organizer-hub/hub';
import { hubChip } from '#modules/organizer-hub/hub-pieces';
import { formatHubWhen } from '#modules/organizer-hub/hub-texts';
import {
  type AdminReport,
  AdminReportsAnswer,
  type CloseReportRequest,
  REPORTS_PAGE_SIZE,
  type ReportStatus,
} from '#shared/api/admin-reports';
import { html, type Markup } from '#shared/lib/markup';
import { serviceNow } from '#shared/lib/now';
import type { BanScope } from '#shared/permissions/platform-roles';
import { chatContext, leaveContext, toggleContext } from './chat-context';
import { deleteEvidence, evidenceEvents, evidencePanel, leaveEvidence } from './evidence/evidence';
import { reportSourceLabel } from './report-source';

/**
 * Kept once per visit and without a report id. It applies to whichever report is open, which is
 * why `onTurn` has to reset it.
 */
const form = kept((_: Visit) => ({
  /** Which form is open in the report: mute, ban or none. */
  scope: null as BanScope | null,
}));

const queue = caseQueue<AdminReport, ReportStatus>({
  statuses: REPORT_STATUS_OPTIONS,
  first: 'PENDING',
  perPage: REPORTS_PAGE_SIZE,
  none: 'No reports found.',
  async bring(visit, { status, page }) {
    const answer = await loadSection(visit, `/admin/reports?status=${status}&page=${page}`, {
      schema: AdminReportsAnswer,
      failure: 'Could not load reports',
    });
    // A load without an answer is passed on as it is. `total` covers the whole filter and not just
    // this page: one report may arrive with a total of 60.
    return answer && { cases: answer.reports, total: answer.total };
  },
  // Clears what belonged to the report open so far. If the scope stayed, a ban form opened for one
  // player would appear under the next report with that report's player as its target.
  onTurn(visit) {
    form(visit).scope = null;
    leaveContext(visit);
    leaveEvidence(visit);
  },
});

/**
 * The order matters: `opened` has to read the report as it was just loaded. Evidence state is
 * dropped if no report is open or its evidence is gone, and otherwise kept, so a reload does not
 * close what is being looked at.
 */
async function loadReports(visit: Visit): Promise<void> {
  await queue.load(visit);
  const read = queue.opened(visit);
  // The evidence may have been deleted by somebody else.
  if (!read || !hasEvidence(read)) leaveEvidence(visit);
}

/** Whether there is uploaded evidence that administrators may open. */
function hasEvidence({ status, evidencePurgesAt, gameId, evidenceRequests }: AdminReport): boolean {
  // All conditions have to hold, because closing a report deletes its evidence and a request alone
  // brings none. A pending report with one "uploaded" request but a null `evidencePurgesAt` gives
  // false. Both `loadReports` and `drawBody` rely on this, so the panel and its state end
  // together.
  const isOpen = status !== 'RESOLVED' && status !== 'DISMISSED';
  const isThere = evidenceRequests.some((request) => request.status === 'uploaded');
  return isOpen && isThere && evidencePurgesAt !== null && gameId !== '';
}

/**
 * The same button opens and closes its form, and the other one switches over. With the mute form
 * open (CHAT), pressing "Ban Player" gives ACCOUNT, and pressing it again gives null. The id is
 * ignored, since the form follows the open report.
 */
const togglesForm = (scope: BanScope) => (_: { id: string }, visit: Visit) => {
  form(visit).scope = form(visit).scope === scope ? null : scope;
};

const on = pageEvents<Visit>()({
  actions: {
    'ad-rep-filter': queue.filter,
    'ad-rep-page': queue.turnPage,
    'ad-rep-toggle': queue.toggle,
    'ad-rep-ctx': toggleContext,
    'ad-rep-muteform': togglesForm('CHAT'),
    'ad-rep-banform': togglesForm('ACCOUNT'),
    'ad-rep-act': queue.closing({
      // Completes a sentence that starts with the verdict, as in "Resolve this report against Rook
      // r1?".
      question: ({ reported }) =>
        `this report against ${hostRules.displayPlayerName(reported.displayName)}? Closing deletes the evidence.`,
      send(visit, { id, adminNotes }, status, notes) {
        const request: CloseReportRequest = { status };
        // Typed notes are sent. A blank field sends null if the report had notes, which clears
        // them, and is left out if there were none. With "Seen before" stored and the field
        // emptied, the request carries `adminNotes: null`.
        if (notes !== '') request.adminNotes = notes;
        else if (adminNotes) request.adminNotes = null;
        // Encoding keeps an id with a slash or question mark within its own path segment.
        return replace(visit.host, 'PATCH', `/admin/reports/${encodeURIComponent(id)}`, request);
      },
    }),
    'ad-ev-delete': ({ id }: { id: string }, visit) => deleteEvidence(visit, id, loadReports),
  },
  inputs: { 'ad-notes': queue.note },
  forms: {
    'ad-ban': applyBan((visit) => {
      // The form and the context close before the reload starts. The reload isn't awaited, so the
      // ban counts as finished without it.
      form(visit).scope = null;
      leaveContext(visit);
      void loadReports(visit);
    }),
  },
});

/** Reports by players about others and their messages. */
export const reports: Section<Visit> = {
  // The verdict is drawn above the queue and not in a row, so it can still be read once the report
  // it concerns has left the list. The evidence panel has its own events, registered next to `on`.
  draw: (visit) =>
    panel(
      {
        title: 'Reports',
        helper: queue.drawTotal(visit),
        padding: 'none',
        actions: queue.drawFilter(visit, (filter) => on.action('ad-rep-filter', { filter })),
      },
      html`
        <div class="qlmr-oh-notices">${verdict(visit)}</div>
        ${queue.draw(
          visit,
          (report) => drawReport(report, visit),
          (dir) => on.action('ad-rep-page', { dir }),
        )}`,
    ),
  on: [on, evidenceEvents],
  load: loadReports,
  unsaved: queue.unsaved,
  leave: leaveEvidence,
};

/**
 * The body is passed as a function, so `caseRow` can leave it unbuilt for a folded row. Empty
 * parts of `meta` are filtered out, so no separator is left dangling.
 */
function drawReport(report: AdminReport, visit: Visit): Markup {
  const { id, reporter, reported, reason, createdAt, status } = report;
  return caseRow(
    {
      key: id,
      isOpen: queue.isOpen(visit, report),
      on: on.action('ad-rep-toggle', { id }),
      title: `${hostRules.displayPlayerName(reporter.displayName)} reported ${hostRules.displayPlayerName(reported.displayName)}`,
      meta: [reason, formatHubWhen(createdAt)].filter(Boolean).join(' · '),
      facts: factsOf(report),
      status: reportStatusChip(status),
    },
    () => drawBody(report, visit),
  );
}

/**
 * The loaded library's version takes precedence and the local one steps in if the library has
 * none. An empty result from the library does not lead to the local one; it becomes "". Locally
 * the channel kind wins: "lobby" with "chat" gives "Lobby chat", not "Chat".
 */
function sourceLabel(...source: Parameters<typeof reportSourceLabel>): string {
  return (library('organizerHubCore').reportSourceLabel ?? reportSourceLabel)(...source) || '';
}

/**
 * Facts that don't apply stay in the list as falsy entries, such as the "" of a report without a
 * game.
 */
function factsOf(report: AdminReport): Content[] {
  const { messageSource, channelKind, autoMuted, gameId, evidenceRequests } = report;
  const purge = hostRules.evidencePurgeText(report, serviceNow());
  return [
    hubChip(sourceLabel(messageSource, channelKind), 'cat'),
    autoMuted && hubChip('Auto-muted', 'warn'),
    gameId && html`<span>Game ${gameId}</span>`,
    ...evidenceRequests.map((request) => {
      // Not each request has to lead to a chip; without one the entry is falsy like the others.
      const chip = hostRules.evidenceRequestChip(request);
      return chip && hubChip(chip.label, chip.tone);
    }),
    purge && html`<span>${purge}</span>`,
  ];
}

/**
 * The line with `evidencePath` depends on the path alone. The panel with the files also needs a
 * platform administrator and `hasEvidence`.
 */
function drawBody(report: AdminReport, visit: Visit): Markup {
  const { id, reporter, reported, description, messageText, evidencePath, screenshotCount, adminNotes } =
    report;
  return html`
    <p>Reporter: ${hubPlayerLinkHtml(visit, reporter)} · Reported: ${hubPlayerLinkHtml(visit, reported)}</p>
    ${description && html`<p class="qlmr-oh-case__text">${description}</p>`}
    ${messageText && html`<blockquote class="qlmr-oh-case__text">${messageText}</blockquote>`}
    ${chatContext(visit, report, on.action('ad-rep-ctx', { id }))}
    ${evidencePath && html`<p>Evidence: ${evidencePath} (${screenshotCount} screenshots)</p>`}
    ${adminNotes && html`<p>Admin notes: ${adminNotes}</p>`}
    ${
      isPlatformAdmin(visit) &&
      hasEvidence(report) &&
      html`
        <div class="qlmr-oh-ev-host" data-id="${id}">
          ${evidencePanel(visit, report, on.action('ad-ev-delete', { id }))}
        </div>`
    }
    ${drawDecision(report, visit)}`;
}

/**
 * A closed report gets neither notes nor buttons. An actioned one can still be resolved or
 * dismissed, but the mute and ban buttons and their form need a pending one, even if a scope is
 * still set.
 */
function drawDecision({ id, status, reported }: AdminReport, visit: Visit): Content {
  if (status !== 'PENDING' && status !== 'ACTIONED') return null;
  const { scope } = form(visit);
  const isPending = status === 'PENDING';
  // Decides about the ban button alone: may this viewer's role ban an ordinary user from the whole
  // account?
  const mayBan = hostRules.canPlatformBan(adminPlatformRole(visit), 'user', 'ACCOUNT');
  // Travels with the scope in the form's own data, so submitting it names the player without
  // looking up the report again.
  const target = { playerId: reported.id, name: reported.displayName };
  return html`
    ${queue.drawNotes(visit, on.input('ad-notes'))}
    ${buttonRow(
      verdictButtons((verdict) => on.action('ad-rep-act', { id, status: verdict })),
      isPending &&
        button('Mute Player', {
          accent: 'orange',
          on: toggles(on.action('ad-rep-muteform', { id }), scope === 'CHAT'),
        }),
      isPending &&
        mayBan &&
        button('Ban Player', {
          accent: 'red',
          on: toggles(on.action('ad-rep-banform', { id }), scope === 'ACCOUNT'),
        }),
    )}
    ${
      isPending &&
      scope &&
      banForm({ ...target, scope }, on.form('ad-ban', { ...target, scope }), { action: 'ad-rep-ban', id })
    }`;
}
