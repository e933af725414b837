import type { PendingEvidenceRequest } from '#shared/api/evidence-requests';
import type { DesktopBridge } from '#shared/bridge/protocol';
import { isUuid } from '#shared/lib/ids';
import { desktopBridge } from '../../core/device/desktop-bridge';
import { fetchPendingRequests } from './pending-requests';
import { uploadEvidence } from './upload-evidence';

interface FulfilmentResult {
  /** The list of requests was loaded. */
  listed: boolean;
  /** All requests were fulfilled. */
  allDelivered: boolean;
  /** All requests were valid and were tried, even if some uploads failed. */
  complete: boolean;
}

type EntryOutcome = 'delivered' | 'retry' | 'failed';

const NOT_LISTED: FulfilmentResult = { listed: false, allDelivered: false, complete: false };

/** Tries to fulfil each pending request for evidence once. */
export async function fulfilEvidenceRequests(): Promise<FulfilmentResult> {
  const capture = desktopBridge()?.capture;
  if (!capture) return NOT_LISTED;
  try {
    const pending = await fetchPendingRequests();
    const open = new Set(pending);
    const outcomes: EntryOutcome[] = [];
    for (const entry of pending) {
      // Each report about a match requests the frames itself, so they may only be deleted after the last upload.
      const isLast = async () => ![...open].some((other) => other !== entry && other.gameId === entry.gameId);
      const outcome = await fulfil(capture, entry, isLast);
      if (outcome === 'delivered') open.delete(entry);
      outcomes.push(outcome);
    }
    return {
      listed: true,
      allDelivered: outcomes.every((outcome) => outcome === 'delivered'),
      complete: !outcomes.includes('failed'),
    };
  } catch (error) {
    console.error('[evidenceRequests] fulfil failed', error);
    return NOT_LISTED;
  }
}

async function fulfil(
  capture: DesktopBridge['capture'],
  { requestId, gameId }: PendingEvidenceRequest,
  isLast: () => Promise<boolean>,
): Promise<EntryOutcome> {
  try {
    if (!isUuid(gameId)) return 'failed';
    // Keeps the frames after they expire, even if this request is invalid. On a full disk the mark can't be written,
    // but the upload is still tried.
    await capture.markRequested(gameId, true).catch(logFailure);
    if (!isUuid(requestId)) return 'failed';
    return (await uploadEvidence(requestId, gameId, isLast)) === 'retry' ? 'retry' : 'delivered';
  } catch (error) {
    logFailure(error);
    return 'failed';
  }
}

function logFailure(error: unknown): void {
  console.error('[evidenceRequests] entry failed', error);
}
