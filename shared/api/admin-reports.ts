import {
  anything,
  date,
  filledText,
  flag,
  givenList,
  givenNumber,
  id,
  list,
  number,
  oneOf,
  optional,
  orNull,
  type Read,
  record,
  text,
} from '#shared/lib/reading';
import { AdminPlayerRef } from './admin-players';

/** Requests and answers of `/api/admin/reports`, and of the evidence that comes with them. */

export const ADMIN_REPORT_STATUSES = ['PENDING', 'ACTIONED', 'RESOLVED', 'DISMISSED'] as const;
export type ReportStatus = (typeof ADMIN_REPORT_STATUSES)[number];

/** The two players of a report. Both are asked for their captures of the match. */
export const REPORT_SIDES = ['reporter', 'reported'] as const;
export type ReportSide = (typeof REPORT_SIDES)[number];

export const EvidenceRequestState = record({
  side: oneOf(REPORT_SIDES),
  /** "requested", "uploaded", "unavailable", "expired", or a value added later. */
  status: filledText,
  frameCount: orNull(givenNumber),
});
export type EvidenceRequestState = Read<typeof EvidenceRequestState>;

export const AdminReport = record({
  id,
  reporter: AdminPlayerRef,
  reported: AdminPlayerRef,
  /** The reported reason, one of `shared/support/reports.ts`. */
  reason: text,
  description: text,
  /** One of `ADMIN_REPORT_STATUSES`. */
  status: text,
  /** ISO time. */
  createdAt: date,
  adminNotes: text,
  /** The id of the match that the report is about, or "". */
  gameId: text,
  evidenceRequests: list(EvidenceRequestState),
  /** ISO time at which the evidence will be deleted. */
  evidencePurgesAt: orNull(date),
  /** The path of pictures that older clients attached to a report. */
  evidencePath: text,
  screenshotCount: number,
  /**
   * `messageSource`, `channelKind` and `messageText` are only set in reports about a message. `messageSource` is one of
   * `REPORT_SOURCES`.
   */
  messageSource: text,
  channelKind: text,
  messageText: text,
  /** The service has already muted the player automatically. */
  autoMuted: flag,
});
export type AdminReport = Read<typeof AdminReport>;

export const REPORTS_PAGE_SIZE = 20;

/** GET `/api/admin/reports?status=&page=`: one page, most urgent first. */
export const AdminReportsAnswer = record({ reports: givenList(AdminReport), total: orNull(givenNumber) });
export type AdminReportsAnswer = Read<typeof AdminReportsAnswer>;

export const ChatContextMessage = record({
  author: AdminPlayerRef,
  createdAt: date,
  text,
  isReported: flag,
  isDeleted: flag,
});
export type ChatContextMessage = Read<typeof ChatContextMessage>;

/**
 * GET `/api/admin/reports/:id/chat-context`: the messages around a reported one, oldest first. The entries are read by
 * the host's `chatContextModel`, so they are passed on unread.
 */
export const ChatContextAnswer = record({ messages: givenList(anything) });

/** A message as the console shows it. */
export const ChatContextRow = record({ name: text, createdAt: date, text, reported: flag, deleted: flag });
export type ChatContextRow = Read<typeof ChatContextRow>;

/** PATCH `/api/admin/reports/:id` */
export interface CloseReportRequest {
  status: 'RESOLVED' | 'DISMISSED';
  /** Null deletes the existing notes. */
  adminNotes?: string | null;
}

/** GET `/api/admin/evidence-key`: the private key, encrypted with a pass phrase. */
export const EvidenceKeyAnswer = record({ wrapped: filledText });
export type EvidenceKeyAnswer = Read<typeof EvidenceKeyAnswer>;

/** GET `/api/admin/reports/:id/context`: what the service recorded of the match to which the evidence belongs. */
export const EvidenceContext = record({
  requests: list(record({ side: oneOf(REPORT_SIDES), evidenceId: text })),
  /** The hash that the client reported for each captured frame during the match. */
  receipts: list(record({ seq: givenNumber, sha256: id, playerId: text })),
  chat: list(record({ displayName: text, createdAt: date, text })),
  players: list(AdminPlayerRef),
  events: list(
    record({
      timestamp: date,
      eventType: text,
      turnNumber: optional(givenNumber),
      phase: optional(text),
      playerId: optional(text),
      data: anything,
    }),
  ),
  /** The service sent only the latest events. */
  eventsTruncated: flag,
});
export type EvidenceContext = Read<typeof EvidenceContext>;
