import { type PendingEvidenceRequest, PendingEvidenceRequests } from '#shared/api/evidence-requests';
import { guarded, readOr } from '#shared/lib/reading';
import { callService } from '../../core/api/call-service';

export const REQUESTS_PATH = '/api/evidence-requests';

/** Accepts any answer, but not an incomplete one, which is undefined. */
const wholeAnswer = guarded((answer): answer is NonNullable<unknown> | null => answer !== undefined);

/** The requests for evidence by reports. An answer that isn't a list counts as none. */
export async function fetchPendingRequests(): Promise<PendingEvidenceRequest[]> {
  return readOr(PendingEvidenceRequests, await callService(`${REQUESTS_PATH}/pending`, wholeAnswer), []);
}
