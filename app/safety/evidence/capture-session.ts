import type { CaptureLabel } from '#shared/evidence/capture-labels';
import { CAPTURE_INTERVAL_MS } from '#shared/evidence/limits';
import type { CaptureReceipt } from '#shared/evidence/receipts';
import { listenerList } from '../../core/async/listeners';
import { desktopBridge } from '../../core/device/desktop-bridge';
import {
  hasSafetyConsent,
  isSignedIn,
  onSessionChange,
  refreshConsent,
} from '../../core/session/safety-consent';
import { noteCapturedGame } from './captured-games';

interface CaptureSession {
  dbGameId: string;
  roomCode: string;
  emitReceipt: (receipt: CaptureReceipt) => void;
  timer: ReturnType<typeof setInterval>;
  unsubscribeAuth: () => void;
}

let current: CaptureSession | null = null;
/** Incremented by each stop, so that a start that was still waiting knows that it was cancelled. */
let captureEpoch = 0;

const stateListeners = listenerList();
const endListeners = listenerList();

export function isCaptureActive(): boolean {
  return current !== null;
}

/** Calls the listener after each start and stop. Returns the function that removes it. */
export const subscribeCaptureState = stateListeners.add;

/**
 * Calls the listener when the player's consent or session has ended, so that they must leave the match. Returns the
 * function that removes it.
 */
export const onSafetyCaptureEnded = endListeners.add;

function captureAllowed(): boolean {
  return isSignedIn() && hasSafetyConsent();
}

/** Starts capturing a match. Does nothing if the same match is already being captured. */
export async function startSafetyCapture(
  dbGameId: string,
  roomCode: string,
  emitReceipt: (receipt: CaptureReceipt) => void,
): Promise<void> {
  const isRunning = () => current?.dbGameId === dbGameId;
  if (!captureAllowed() || !dbGameId || !desktopBridge()?.capture || isRunning()) return;
  const epoch = captureEpoch;
  // The consent may have been withdrawn on another device, so load it first.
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
  noteCapturedGame(dbGameId);
  void captureFrame(session, 'start');
  stateListeners.tell();
}

export function stopSafetyCapture({ finalFrame = true } = {}): void {
  captureEpoch += 1;
  if (!current) return;
  const session = current;
  current = null;
  clearInterval(session.timer);
  session.unsubscribeAuth();
  if (finalFrame) void captureFrame(session, 'end');
  stateListeners.tell();
}

/** Captures an additional frame for an event that may be reported later. */
export function captureEventFrame(label: CaptureLabel): void {
  if (current) void captureFrame(current, label);
}

function endCaptureForced(session: CaptureSession): void {
  if (session !== current) return;
  stopSafetyCapture({ finalFrame: false });
  endListeners.tell();
}

/** If capturing was stopped while the frame was being stored, the receipt is still sent. */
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
