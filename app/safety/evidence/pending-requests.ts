import { type PendingEvidenceRequest, PendingEvidenceRequests } from '#shared/api/evidence-requests';
import { callService } from '../../core/api/call-service';

export const REQUESTS_PATH = '/api/evidence-requests';

/** The evidence that reports wait for. */
export function fetchPendingRequests(): Promise<PendingEvidenceRequest[]> {
  return callService(`${REQUESTS_PATH}/pending`, PendingEvidenceRequests);
}
