import { startPolling } from '../../core/async/polling';
import { desktopBridge } from '../../core/device/desktop-bridge';
import { isMainWindow } from '../../core/device/which-window';
import { isSignedIn } from '../../core/session/safety-consent';
import { fulfilEvidenceRequests } from './fulfil-requests';

const EVIDENCE_POLL_MS = 900_000;

let isPolling = false;
/** Settles when the pass that is under way has ended; passes never overlap. */
let running: Promise<unknown> | null = null;
/** Somebody asked for a pass while another one was running. */
let isDueAgain = false;

/** Polls now and regularly from then on, for the life of the page. */
export function startEvidencePolling(): void {
  if (isPolling) return;
  isPolling = true;
  startPolling(pollEvidenceRequests, EVIDENCE_POLL_MS);
}

/** Answers what reports wait for, then lets captures go that have had their time. */
export async function pollEvidenceRequests(): Promise<void> {
  if (running) isDueAgain = true;
  else await runPass(poll);
}

async function poll(): Promise<void> {
  // The captures are out of reach for all other windows.
  if (!isMainWindow()) return;
  try {
    const capture = desktopBridge()?.capture;
    if (!capture) return;
    if (!isSignedIn()) {
      await capture.purge(false);
      return;
    }
    const { listed, complete } = await fulfilEvidenceRequests();
    if (listed) await capture.purge(complete);
  } catch (error) {
    console.error('[evidenceRequests] poll failed', error);
  }
}

/** Runs what would destroy evidence, unless a report still waits for some. */
export async function afterEvidenceDelivered<T>(
  action: () => Promise<T>,
): Promise<{ ok: false } | { ok: true; value: T }> {
  while (running) await running;
  return runPass(async () => {
    const { allDelivered } = await fulfilEvidenceRequests();
    return allDelivered ? { ok: true, value: await action() } : { ok: false };
  });
}

async function runPass<T>(pass: () => Promise<T>): Promise<T> {
  const outcome = pass();
  running = Promise.allSettled([outcome]);
  try {
    return await outcome;
  } finally {
    running = null;
    if (isDueAgain) {
      isDueAgain = false;
      void pollEvidenceRequests();
    }
  }
}
