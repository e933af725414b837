/*
 * Lets staff list and close reports about players and read the chat around a reported message,
 * while match evidence is for administrators only. The handlers find reports through one function
 * that first discards evidence past its retention time, so expired evidence is dealt with before a
 * request is answered. Evidence also goes when a report is closed or when an administrator deletes
 * it. The reports themselves are shared records that are changed in place.
 */
import {
  type AdminReport,
  type AdminReportsAnswer,
  type ChatContextMessage,
  type EvidenceContext,
  type EvidenceKeyAnswer,
  REPORT_SIDES,
  REPORTS_PAGE_SIZE,
} from '#shared/api/admin-reports';
import { DAY_MS } from '#shared/lib/dates';
import { sortedBy } from '#shared/lib/sorting';
import { clock } from '../core/clock';
import type { Ground } from '../core/family';
import { Refusal } from '../core/refusal';
import { bodyFields } from '../core/request-body';
import { pageOf } from '../core/search-query';
import { evidenceKey } from '../reports/evidence-key';
import { evidenceRequests } from '../reports/evidence-requests';
import { isOpen, type Report, readNotes } from '../reports/report';
import { reportableMessages } from '../reports/reportable-messages';
import { reports } from '../reports/reports';
import { matchEvidence } from '../rooms/match-evidence';
import { refOf, staffCalls } from './staff-calls';

/** The retention time that players are told when they consent to safety capture. */
const EVIDENCE_KEPT_MS = 90 * DAY_MS;

/**
 * Counts from the creation of the report, not from the upload: a report of 1 March is due on 30
 * May.
 */
const purgesAt = ({ createdAt }: Report) => new Date(createdAt.getTime() + EVIDENCE_KEPT_MS);

/** True if the report has evidence, or some was requested and may still arrive. */
function awaitsEvidence({ evidence }: Report): boolean {
  // Other statuses don't count, so a report whose requests have all moved past these two shows no
  // purge date.
  return Object.values(evidence ?? {}).some(({ status }) => status === 'requested' || status === 'uploaded');
}

/**
 * Optional parts become empty strings for the console, while a purge date that doesn't apply is
 * null.
 */
function reportRow(report: Report): AdminReport {
  const { id, reporter, reported, reason, description, status, createdAt, notes, message } = report;
  const { evidence, gameId } = report;
  return {
    id,
    reporter: refOf(reporter),
    reported: refOf(reported),
    reason,
    description,
    status,
    createdAt: createdAt.toISOString(),
    adminNotes: notes,
    gameId: gameId ?? '',
    evidenceRequests: REPORT_SIDES.flatMap((side) => {
      // A side without a request adds no entry, so the list can have fewer entries than there are
      // sides.
      const request = evidence?.[side];
      return request ? [{ side, status: request.status, frameCount: request.frameCount }] : [];
    }),
    evidencePurgesAt: awaitsEvidence(report) ? purgesAt(report).toISOString() : null,
    evidencePath: '',
    screenshotCount: 0,
    messageSource: message?.source ?? '',
    channelKind: message?.channel.kind ?? '',
    messageText: message?.text ?? '',
    autoMuted: false,
  };
}

/** Reports about players, with the context that helps to judge them. */
export function adminReports({ http, use }: Ground) {
  const { now } = use(clock);
  const { admin, moderator } = use(staffCalls);
  const { all } = use(reports);
  const { discard } = use(evidenceRequests);
  const { contextOf } = use(reportableMessages);
  const { of: evidenceOf } = use(matchEvidence);
  const key = use(evidenceKey);

  // Does nothing for a report without evidence, so callers needn't check first.
  function deleteEvidence({ evidence }: Report): void {
    for (const request of Object.values(evidence ?? {})) discard(request);
  }

  /** There is no timer for expired evidence: each lookup deletes it first. */
  function current(): readonly Report[] {
    // Dates compare by their time value, so evidence goes at the very millisecond it is due. The
    // loop covers closed reports too.
    for (const report of all) if (purgesAt(report) <= now()) deleteEvidence(report);
    return all;
  }

  // Searches through current(), so looking up one report also clears expired evidence from the
  // others.
  function existing(id: string): Report {
    const report = current().find((one) => one.id === id);
    if (!report) throw new Refusal(404, 'There is no such report.');
    return report;
  }

  /** Open reports first, those against the most reported player on top, then the oldest; closed ones newest first. */
  function inOrder(found: readonly Report[]): Report[] {
    // Counts in all reports, not just the found ones, so a status filter doesn't change how a
    // player ranks.
    const against = ({ reported }: Report) =>
      all.filter((report) => report.reported === reported && isOpen(report)).length;
    const age = ({ createdAt }: Report) => createdAt.getTime();
    // The second rule decides only between reports that are both open or both closed, which is why
    // it tests a alone. With open reports against Ann from days 1 and 5 and one against Bob from
    // day 0, the order is Ann 1, Ann 5, Bob 0.
    return sortedBy(
      found,
      (a, b) => Number(isOpen(b)) - Number(isOpen(a)),
      (a, b) => (isOpen(a) ? against(b) - against(a) || age(a) - age(b) : age(b) - age(a)),
    );
  }

  http.get('/api/admin/reports', moderator, (c) => {
    const status = c.req.query('status');
    // A missing or empty status lists everything.
    const found = current().filter((report) => !status || report.status === status);
    return c.json<AdminReportsAnswer>({
      reports: pageOf(c, inOrder(found), REPORTS_PAGE_SIZE).items.map(reportRow),
      total: found.length,
    });
  });

  http.patch('/api/admin/reports/:id', moderator, async (c) => {
    const { status, adminNotes } = await bodyFields(c);
    const report = existing(c.req.param('id'));
    if (status !== 'RESOLVED' && status !== 'DISMISSED') throw new Refusal(400, 'Resolve or dismiss it.');
    if (!isOpen(report)) throw new Refusal(409, 'Somebody has closed this report already.');
    // Notes that weren't sent leave the old ones in place. This runs before the notes are read for
    // the log entry, which therefore has the new text.
    if (adminNotes !== undefined) report.notes = readNotes(adminNotes);
    report.status = status;
    // A closed report needs no evidence any more, including requests that are still waiting for an
    // upload.
    deleteEvidence(report);
    const { reporter, reported, notes } = report;
    const about = `${reporter.displayName} against ${reported.displayName}`;
    c.var.log(
      `report_${status.toLowerCase()}`,
      'report',
      report.id,
      [about, notes].filter(Boolean).join(': '),
    );
    return c.body(null, 204);
  });

  http.get('/api/admin/reports/:id/chat-context', moderator, (c) => {
    const { message } = existing(c.req.param('id'));
    if (!message) throw new Refusal(404, 'This report is about no message.');
    return c.json<{ messages: ChatContextMessage[] }>({
      messages: contextOf(message).map(({ id, author, text, at, isDeleted = false }) => ({
        author: refOf(author),
        createdAt: at.toISOString(),
        text,
        isReported: id === message.id,
        isDeleted,
      })),
    });
  });

  http.get('/api/admin/reports/:id/context', admin, (c) => {
    const report = existing(c.req.param('id'));
    const { gameId, evidence } = report;
    // A report without a game is looked up with an empty id, and the spread comes first so that
    // the fields below win.
    return c.json<EvidenceContext>({
      ...evidenceOf(gameId ?? ''),
      requests: REPORT_SIDES.flatMap((side) => {
        const request = evidence?.[side];
        // Lists only requests whose bundle has arrived; the id given here is the one that the
        // evidence download takes.
        return request?.bundle ? [{ side, evidenceId: request.id }] : [];
      }),
      players: [report.reporter, report.reported].map(refOf),
    });
  });

  http.delete('/api/admin/reports/:id/evidence', admin, (c) => {
    const report = existing(c.req.param('id'));
    // Leaves the status alone, so the report can still be judged without its evidence.
    deleteEvidence(report);
    c.var.log('evidence_deleted', 'report', report.id);
    return c.body(null, 204);
  });

  http.get('/api/admin/evidence/:id', admin, (c) => {
    const requests = current().flatMap(({ evidence }) => Object.values(evidence ?? {}));
    // An unknown id and a request without a bundle end in the same 404.
    const bundle = requests.find(({ id }) => id === c.req.param('id'))?.bundle;
    if (!bundle) throw new Refusal(404, 'This evidence is gone.');
    // Logged after the check, so the log names only evidence that was really handed out.
    c.var.log('evidence_opened', 'evidence', c.req.param('id'));
    return c.body(bundle, 200, { 'Content-Type': 'application/octet-stream' });
  });

  http.get('/api/admin/evidence-key', admin, async (c) =>
    c.json<EvidenceKeyAnswer>({ wrapped: await key.wrapped() }),
  );
}
