import { randomUUID } from 'node:crypto';
import type { ReportSide, ReportStatus } from '#shared/api/admin-reports';
import type { PlayerRecord } from '#shared/api/players';
import { cutText, textOf } from '#shared/lib/texts';
import type { ReportCategory, ReportReason } from '#shared/support/reports';
import type { EvidenceRequest } from './evidence-requests';
import type { ReportedMessage } from './reportable-messages';

/** A player's complaint about another player. */
export interface Report {
  readonly id: string;
  readonly reporter: PlayerRecord;
  readonly reported: PlayerRecord;
  readonly reason: ReportReason | ReportCategory;
  readonly description: string;
  readonly createdAt: Date;
  /** The reported message, if the report is about one. */
  readonly message: ReportedMessage | null;
  /** The id of the reported match, if the report is about one. */
  readonly gameId: string | null;
  /** The requests for evidence to both players; null when there are none, or after the evidence was deleted. */
  evidence: Readonly<Record<ReportSide, EvidenceRequest>> | null;
  status: ReportStatus;
  /** Notes of the moderator who decided. */
  notes: string;
}

const NOTES_MAX = 1000;

export const readNotes = (value: unknown) => cutText(textOf(value).trim(), NOTES_MAX);

type Given = Pick<Report, 'reporter' | 'reported' | 'reason'> & Partial<Report>;

export function newReport(given: Given, createdAt: Date): Report {
  return {
    id: randomUUID(),
    description: '',
    createdAt,
    message: null,
    gameId: null,
    evidence: null,
    status: 'PENDING',
    notes: '',
    ...given,
  };
}

export function isOpen({ status }: Report): boolean {
  return status === 'PENDING' || status === 'ACTIONED';
}
