/*
 * Submits player reports and turns the refusals of the service into errors that the dialog can
 * tell apart. It also works out which players at a table can be reported.
 */
import { PlayerReportAnswer, type PlayerReportRequest } from '#shared/api/reports';
import { readOr } from '#shared/lib/reading';
import { callService, isRefusal } from '../../core/api/call-service';
import { jsonRequest } from '../../core/api/json-request';

/** The player has already reported the other one for this match. */
export class AlreadyReportedError extends Error {
  override readonly name = 'AlreadyReportedError';
  /**
   * Null if the body of the refusal couldn't be read as a report answer.
   */
  readonly reportId: string | null;

  constructor(reportId: string | null) {
    super('Already reported');
    this.reportId = reportId;
  }
}

export async function submitPlayerReport(request: PlayerReportRequest): Promise<PlayerReportAnswer> {
  try {
    return await callService('/api/reports', PlayerReportAnswer, jsonRequest('POST', request));
  } catch (error) {
    // Status 409 means a repeated report. `readOr` falls back to null for an unreadable body, so
    // the caller still gets an `AlreadyReportedError`.
    if (isRefusal(error) && error.status === 409) {
      throw new AlreadyReportedError(readOr(PlayerReportAnswer, error.body, null)?.id ?? null);
    }
    throw new Error('Failed to submit report');
  }
}

export interface NamedPlayer {
  id: string;
  displayName: string;
}

/** All players except the current one. */
export function reportablePlayers(players: readonly NamedPlayer[], myId: string): NamedPlayer[] {
  // Copies only the two named fields, so extra properties of the passed players don't travel on.
  return players.filter(({ id }) => id !== myId).map(({ id, displayName }) => ({ id, displayName }));
}
