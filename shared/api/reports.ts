import { flag, id, orNull, type Read, record } from '#shared/lib/reading';
import type { ReportCategory, ReportReason } from '#shared/support/reports';

/** Requests and answers of `/api/chat/reports` and `/api/reports`. */

/** Where a reported message stands: in a lobby, a tournament or a conversation, at a table, or in a feed. */
export const REPORT_SOURCES = ['chat', 'game', 'post', 'comment'] as const;

export type ReportSource = (typeof REPORT_SOURCES)[number];

/** POST `/api/chat/reports` */
export interface ChatReportRequest {
  source: ReportSource;
  messageId: string;
  reason: ReportReason;
}

export const ChatReportAnswer = record({
  /** The player had reported the message before. */
  duplicate: flag,
});
export type ChatReportAnswer = Read<typeof ChatReportAnswer>;

/** POST `/api/reports`. Who reports is told by the session, whatever is said here. */
export interface PlayerReportRequest {
  reporterId: string;
  reportedId: string;
  /** The match that it is about, if any. */
  gameId?: string;
  reason: ReportCategory;
  description?: string;
}

/** Also answers a report that the player has filed before, with status 409. */
export const PlayerReportAnswer = record({
  id: orNull(id),
  /** Asks for what the player's own device holds of the match. */
  evidenceRequestId: orNull(id),
});
export type PlayerReportAnswer = Read<typeof PlayerReportAnswer>;
