import { startPolling } from '../../core/async/polling';
import { desktopBridge } from '../../core/device/desktop-bridge';
import { isMainWindow } from '../../core/device/which-window';
import { isSignedIn } from '../../core/session/safety-consent';
import { fulfilEvidenceRequests } from './fulfil-requests';

const EVIDENCE_POLL_MS = 900_000;

let isPolling = false;
/** The current run. Runs never overlap. */
let running: Promise<unknown> | null = null;
/** A run was requested while another one was active. */
let isDueAgain = false;

/** Starts polling for evidence requests. It never stops. */
export function startEvidencePolling(): void {
  if (isPolling) return;
  isPolling = true;
  startPolling(pollEvidenceRequests, EVIDENCE_POLL_MS);
}

/** Uploads the evidence that reports have requested, then deletes expired captures. */
export async function pollEvidenceRequests(): Promise<void> {
  if (running) isDueAgain = true;
  else await runPass(poll);
}

async function poll(): Promise<void> {
  // Only the main window has access to the captures.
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

/** For actions that delete captures: uploads all requested evidence first. The action doesn't run if that fails. */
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
