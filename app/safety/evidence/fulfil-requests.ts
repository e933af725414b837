import type { PendingEvidenceRequest } from '#shared/api/evidence-requests';
import type { DesktopBridge } from '#shared/bridge/protocol';
import { isUuid } from '#shared/lib/ids';
import { desktopBridge } from '../../core/device/desktop-bridge';
import { fetchPendingRequests } from './pending-requests';
import { uploadEvidence } from './upload-evidence';

interface FulfilmentResult {
  /** The service told what it waits for. */
  listed: boolean;
  /** Every request has its answer. */
  allDelivered: boolean;
  /** Every request could be read and tried, whatever came of it. */
  complete: boolean;
}

type EntryOutcome = 'delivered' | 'retry' | 'failed';

const NOT_LISTED: FulfilmentResult = { listed: false, allDelivered: false, complete: false };

/** Goes once through everything that reports wait for. */
export async function fulfilEvidenceRequests(): Promise<FulfilmentResult> {
  const capture = desktopBridge()?.capture;
  if (!capture) return NOT_LISTED;
  try {
    const pending = await fetchPendingRequests();
    const open = new Set(pending);
    const outcomes: EntryOutcome[] = [];
    for (const entry of pending) {
      // Each report of a match asks for the frames itself, so they stay until the last one has them.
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
    // Keeps the frames past their time, even when the request itself can't be answered. On a full disk the mark can't
    // be written, which is no reason not to send them.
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
