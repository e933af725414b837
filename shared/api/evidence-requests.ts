import { UPLOAD_CHUNK_BYTES } from '#shared/evidence/limits';
import { forgiving, list, type Read, record, text } from '#shared/lib/reading';

/** A request for the captures of a match that this device holds. Both ids are UUIDs. */
const PendingEvidenceRequest = record({ requestId: text, gameId: text });
export type PendingEvidenceRequest = Read<typeof PendingEvidenceRequest>;

/**
 * GET `/api/evidence-requests/pending`. Invalid entries are kept as well, because captures must not be deleted while
 * any request is open.
 */
export const PendingEvidenceRequests = list(forgiving(PendingEvidenceRequest));

/**
 * Query of POST `/api/evidence-requests/<requestId>/upload-chunk`. The form field "chunk" holds the bytes. The service
 * returns 202 until it has all chunks, then 201.
 */
export interface UploadChunkQuery {
  /** The first chunk is 0. */
  index: string;
  count: string;
  /** `size` and `sha256` describe the whole bundle, not the chunk. */
  size: string;
  sha256: string;
}

export function chunkCount(bundleBytes: number): number {
  return Math.max(1, Math.ceil(bundleBytes / UPLOAD_CHUNK_BYTES));
}
