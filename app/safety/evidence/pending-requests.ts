import { type PendingEvidenceRequest, PendingEvidenceRequests } from '#shared/api/evidence-requests';
import { guarded, readOr } from '#shared/lib/reading';
import { callService } from '../../core/api/call-service';

export const REQUESTS_PATH = '/api/evidence-requests';

/** An answer that broke off is undefined. */
const wholeAnswer = guarded((answer): answer is NonNullable<unknown> | null => answer !== undefined);

/** The evidence that reports wait for: none when the service answers anything but a list. */
export async function fetchPendingRequests(): Promise<PendingEvidenceRequest[]> {
  return readOr(PendingEvidenceRequests, await callService(`${REQUESTS_PATH}/pending`, wholeAnswer), []);
}
