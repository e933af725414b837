import { flag, id, orNull, type Read, record } from '#shared/lib/reading';
import type { ReportCategory, ReportReason } from '#shared/support/reports';

/** Requests and answers of `/api/chat/reports` and `/api/reports`. */

/**
 * Where a reported message was written: "chat" in a lobby, tournament or conversation, "game" at a table, "post" and
 * "comment" in a feed.
 */
export const REPORT_SOURCES = ['chat', 'game', 'post', 'comment'] as const;

export type ReportSource = (typeof REPORT_SOURCES)[number];

/** POST `/api/chat/reports` */
export interface ChatReportRequest {
  source: ReportSource;
  messageId: string;
  reason: ReportReason;
}

export const ChatReportAnswer = record({
  /** The player had already reported this message. */
  duplicate: flag,
});
export type ChatReportAnswer = Read<typeof ChatReportAnswer>;

/** POST `/api/reports`. The service identifies the reporter by the session, whatever `reporterId` says. */
export interface PlayerReportRequest {
  reporterId: string;
  reportedId: string;
  /** The match that the report is about, if any. */
  gameId?: string;
  reason: ReportCategory;
  description?: string;
}

/** Also sent with status 409 if the player has already reported this. */
export const PlayerReportAnswer = record({
  id: orNull(id),
  /** Set if the service requests this device's captures of the match. */
  evidenceRequestId: orNull(id),
});
export type PlayerReportAnswer = Read<typeof PlayerReportAnswer>;
