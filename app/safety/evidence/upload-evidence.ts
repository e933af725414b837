/*
 * Gets the captured frames of one game from the desktop bridge, sends them to the service for one
 * evidence request, and deletes them locally once no other request waits for the same game. An
 * error during the delivery doesn't reach the caller: it is logged and becomes "retry", and the
 * game is then marked as requested in the capture store.
 */
import type { DesktopBridge } from '#shared/bridge/protocol';
import { isBytes } from '#shared/evidence/bytes';
import { authedFetch } from '../../core/api/authed-fetch';
import { SERVER_ORIGIN } from '../../core/api/origin';
import { desktopBridge } from '../../core/device/desktop-bridge';
import { fetchPendingRequests, REQUESTS_PATH } from './pending-requests';
import { uploadEvidenceBundle } from './upload-bundle';

/**
 * "sent" and "unavailable" complete the request. After "retry", the frames stay on the device until the next attempt.
 */
type UploadOutcome = 'sent' | 'unavailable' | 'retry';

/** Uploads all frames of the game on this device for a report. They are deleted after the last report has them. */
export async function uploadEvidence(
  requestId: string,
  gameId: string,
  isLast = () => isNobodyElseWaiting(requestId, gameId),
): Promise<UploadOutcome> {
  const capture = desktopBridge()?.capture;
  if (!capture) return 'retry';
  const outcome = await deliver(capture, requestId, gameId, isLast).catch((error): UploadOutcome => {
    console.error('[evidenceUpload] failed', error);
    return 'retry';
  });
  // A failed mark is ignored, so the caller still gets "retry" and not an exception.
  if (outcome === 'retry') await capture.markRequested(gameId, true).catch(() => {});
  return outcome;
}

async function deliver(
  capture: DesktopBridge['capture'],
  requestId: string,
  gameId: string,
  isLast: () => Promise<boolean>,
): Promise<UploadOutcome> {
  const requestPath = `${SERVER_ORIGIN}${REQUESTS_PATH}/${encodeURIComponent(requestId)}`;
  const { frameCount, bytes } = await capture.bundle(gameId);
  // Without usable frames, the service is told so. A 409 also completes the request, while other
  // refusals lead to a retry.
  if (frameCount === 0 || !isBytes(bytes)) {
    const { ok, status } = await authedFetch(`${requestPath}/unavailable`, { method: 'POST' });
    return ok || status === 409 ? 'unavailable' : 'retry';
  }
  const outcome = await uploadEvidenceBundle(requestPath, bytes);
  // The order matters: the frames are deleted only after a successful upload, and only if `isLast`
  // agrees.
  if (outcome === 'sent' && (await isLast())) await capture.deleteGame(gameId);
  return outcome;
}

async function isNobodyElseWaiting(requestId: string, gameId: string): Promise<boolean> {
  const pending = await fetchPendingRequests().catch(() => null);
  // The own request may still be listed, so it is skipped. If the list can't be loaded, the answer
  // is false and the frames are kept.
  return pending?.every((other) => other.gameId !== gameId || other.requestId === requestId) ?? false;
}
