import type { CaptureLabel } from '#shared/evidence/capture-labels';
import { SAFETY_CAPTURE_CONSENT_VERSION } from '#shared/evidence/consent';
import { CAPTURE_INTERVAL_MS } from '#shared/evidence/limits';
import type { CaptureReceipt } from '#shared/evidence/receipts';
import { desktopBridge } from '../core/device/desktop-bridge';
import {
  currentConsentVersion,
  isSignedIn,
  onSessionChange,
  refreshConsent,
} from '../core/session/safety-consent';

interface CaptureSession {
  dbGameId: string;
  roomCode: string;
  emitReceipt: (receipt: CaptureReceipt) => void;
  timer: ReturnType<typeof setInterval>;
  unsubscribeAuth: () => void;
}

let current: CaptureSession | null = null;
/** Counts the stops, so that a start that was still waiting notices one. */
let captureEpoch = 0;

const stateListeners = new Set<() => void>();
const endListeners = new Set<() => void>();

export function isCaptureActive(): boolean {
  return current !== null;
}

/** Calls the listener after every start and stop; answers the function that removes it. */
export function subscribeCaptureState(listener: () => void): () => void {
  stateListeners.add(listener);
  return () => stateListeners.delete(listener);
}

/** Calls the listener when the player may no longer be captured, and so no longer play; answers the function that removes it. */
export function onSafetyCaptureEnded(listener: () => void): () => void {
  endListeners.add(listener);
  return () => endListeners.delete(listener);
}

function callAll(listeners: ReadonlySet<() => void>): void {
  for (const listener of [...listeners]) listener();
}

function captureAllowed(): boolean {
  return isSignedIn() && currentConsentVersion() === SAFETY_CAPTURE_CONSENT_VERSION;
}

/** Captures the match from now on. Starting the same match again changes nothing. */
export async function startSafetyCapture(
  dbGameId: string,
  roomCode: string,
  emitReceipt: (receipt: CaptureReceipt) => void,
): Promise<void> {
  const isRunning = () => current?.dbGameId === dbGameId;
  if (!captureAllowed() || !dbGameId || !desktopBridge() || isRunning()) return;
  const epoch = captureEpoch;
  // The consent may have been withdrawn on another device.
  if (!(await refreshConsent())) return;
  if (!captureAllowed() || captureEpoch !== epoch || isRunning()) return;

  if (current) stopSafetyCapture();
  const session: CaptureSession = {
    dbGameId,
    roomCode,
    emitReceipt,
    timer: setInterval(() => captureFrame(session, 'auto'), CAPTURE_INTERVAL_MS),
    unsubscribeAuth: onSessionChange(() => {
      if (!captureAllowed()) endCaptureForced(session);
    }),
  };
  current = session;
  void captureFrame(session, 'start');
  callAll(stateListeners);
}

export function stopSafetyCapture({ finalFrame = true } = {}): void {
  captureEpoch += 1;
  if (!current) return;
  const session = current;
  current = null;
  clearInterval(session.timer);
  session.unsubscribeAuth();
  if (finalFrame) void captureFrame(session, 'end');
  callAll(stateListeners);
}

/** Takes a frame out of turn, for something that a report may be about. */
export function captureEventFrame(label: CaptureLabel): void {
  if (current) void captureFrame(current, label);
}

function endCaptureForced(session: CaptureSession): void {
  if (session !== current) return;
  stopSafetyCapture({ finalFrame: false });
  callAll(endListeners);
}

/** The session may have been stopped by the time the frame is stored; the receipt still goes its way. */
async function captureFrame(session: CaptureSession, label: CaptureLabel): Promise<void> {
  if (!captureAllowed()) return endCaptureForced(session);
  try {
    const frame = await desktopBridge()?.capture.frame(session.dbGameId, label);
    if (!frame?.ok) return;
    const { seq, sha256, capturedAt } = frame;
    session.emitReceipt({ roomCode: session.roomCode, seq, sha256, capturedAt });
  } catch (error) {
    console.error('[safetyCapture] frame failed', error);
  }
}
