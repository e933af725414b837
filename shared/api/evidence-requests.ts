import { UPLOAD_CHUNK_BYTES } from '#shared/evidence/limits';
import { forgiving, list, type Read, record, text } from '#shared/lib/reading';

/** A report waits for what the player's device holds of a game. Both are UUIDs. */
const PendingEvidenceRequest = record({ requestId: text, gameId: text });
export type PendingEvidenceRequest = Read<typeof PendingEvidenceRequest>;

/**
 * GET `/api/evidence-requests/pending`. None is left out, however broken it is: while one can't be answered, nothing
 * that was captured may go.
 */
export const PendingEvidenceRequests = list(forgiving(PendingEvidenceRequest));

/**
 * The query of POST `/api/evidence-requests/<requestId>/upload-chunk`, whose form carries the bytes as "chunk". The
 * service answers 202 until it has them all, and then 201.
 */
export interface UploadChunkQuery {
  /** From 0. */
  index: string;
  count: string;
  /** Size and hash are those of the whole bundle. */
  size: string;
  sha256: string;
}

export function chunkCount(bundleBytes: number): number {
  return Math.max(1, Math.ceil(bundleBytes / UPLOAD_CHUNK_BYTES));
}
