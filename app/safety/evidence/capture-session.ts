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
/** Counts the stops, so that a start that was still waiting notices one. */
let captureEpoch = 0;

const stateListeners = listenerList();
const endListeners = listenerList();

export function isCaptureActive(): boolean {
  return current !== null;
}

/** Calls the listener after every start and stop; answers the function that removes it. */
export const subscribeCaptureState = stateListeners.add;

/** Calls the listener when the player may no longer be captured, and so no longer play; answers the function that removes it. */
export const onSafetyCaptureEnded = endListeners.add;

function captureAllowed(): boolean {
  return isSignedIn() && hasSafetyConsent();
}

/** Captures the match from now on. Starting the same match again changes nothing. */
export async function startSafetyCapture(
  dbGameId: string,
  roomCode: string,
  emitReceipt: (receipt: CaptureReceipt) => void,
): Promise<void> {
  const isRunning = () => current?.dbGameId === dbGameId;
  if (!captureAllowed() || !dbGameId || !desktopBridge()?.capture || isRunning()) return;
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

/** Takes a frame out of turn, for something that a report may be about. */
export function captureEventFrame(label: CaptureLabel): void {
  if (current) void captureFrame(current, label);
}

function endCaptureForced(session: CaptureSession): void {
  if (session !== current) return;
  stopSafetyCapture({ finalFrame: false });
  endListeners.tell();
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
