import type { ApiErrorCode } from '#shared/api/errors';
import { chunkCount, type UploadChunkQuery } from '#shared/api/evidence-requests';
import type { Bytes } from '#shared/evidence/bytes';
import { sha256Hex } from '#shared/evidence/crypto';
import { UPLOAD_CHUNK_BYTES } from '#shared/evidence/limits';
import { ownValue } from '#shared/lib/records';
import { readRecord } from '../../core/api/answers';
import { authedFetch } from '../../core/api/authed-fetch';

/** The service's answer to a chunk. "closed" means that the evidence is no longer needed. */
type ChunkAnswer = 'more' | 'done' | 'closed' | 'restart' | 'retry';

const ANSWERS: Readonly<Record<number, ChunkAnswer>> = { 201: 'done', 202: 'more' };
const CONFLICTS: Readonly<Partial<Record<ApiErrorCode, ChunkAnswer>>> = {
  REQUEST_CLOSED: 'closed',
  UPLOAD_RESTART: 'restart',
};

/** Uploads the bundle in chunks. If the service has lost some of them, it starts again once. */
export async function uploadEvidenceBundle(requestPath: string, bytes: Bytes): Promise<'sent' | 'retry'> {
  const sha256 = await sha256Hex(bytes);
  let answer = await uploadChunks(requestPath, bytes, sha256);
  if (answer === 'restart') answer = await uploadChunks(requestPath, bytes, sha256);
  return answer === 'done' || answer === 'closed' ? 'sent' : 'retry';
}

/** Returns the last answer. If that is "more" after the last chunk, the upload has failed. */
async function uploadChunks(requestPath: string, bytes: Bytes, sha256: string): Promise<ChunkAnswer> {
  const count = chunkCount(bytes.length);
  let answer: ChunkAnswer = 'more';
  for (let index = 0; index < count && answer === 'more'; index++) {
    answer = await uploadEvidenceChunk(requestPath, bytes, index, count, sha256);
  }
  return answer;
}

async function uploadEvidenceChunk(
  requestPath: string,
  bytes: Bytes,
  index: number,
  count: number,
  sha256: string,
): Promise<ChunkAnswer> {
  const start = index * UPLOAD_CHUNK_BYTES;
  const body = new FormData();
  body.append('chunk', new Blob([bytes.subarray(start, start + UPLOAD_CHUNK_BYTES)]), 'chunk');
  const place = {
    index: `${index}`,
    count: `${count}`,
    size: `${bytes.length}`,
    sha256,
  } satisfies UploadChunkQuery;
  const query = new URLSearchParams(place);
  const response = await authedFetch(`${requestPath}/upload-chunk?${query}`, { method: 'POST', body });
  if (response.status === 409) return ownValue(CONFLICTS, (await readRecord(response)).code) ?? 'retry';
  return ANSWERS[response.status] ?? 'retry';
}
