import type { DesktopBridge } from '#shared/bridge/protocol';
import { nothing } from '#shared/lib/reading';
import { callService, type FailedCall } from '../../core/api/call-service';
import { desktopBridge } from '../../core/device/desktop-bridge';
import { setConsentVersion } from '../../core/session/safety-consent';
import { sameSession } from '../../core/session/session';
import { CONSENT_PATH } from '../consent/grant-consent';
import { isCaptureActive } from './capture-session';
import { deleteOwnCaptures } from './captured-games';
import { afterEvidenceDelivered } from './evidence-requests';

/** "blocked": a report still waits for frames of this device, so nothing was changed. */
export interface ConsentActionResult {
  kind: 'done' | 'in_match' | 'server_error' | 'blocked' | 'error';
}

/** What the settings say to those results. */
export const SAFETY_SETTINGS_TEXTS = {
  in_match: 'Not available during a match',
  server_error: "Couldn't reach the server, nothing was changed; try again",
  blocked: 'Could not send pending report evidence; try again when online',
} as const;

/** Takes the consent back, and with it everything that was captured on this device. */
export function withdrawSafetyConsent(): Promise<ConsentActionResult> {
  const isSameSession = sameSession();
  return whenDelivered('withdraw', async (capture) => {
    // The consent of whoever signed in meanwhile is not ours to withdraw.
    if (!isSameSession()) return { kind: 'error' };
    const kind = await withdrawFromAccount();
    if (kind !== 'done') return { kind };
    if (isSameSession()) setConsentVersion(null);
    await deleteOwnCaptures(capture);
    return { kind };
  });
}

function withdrawFromAccount(): Promise<'done' | 'in_match' | 'server_error'> {
  return callService(CONSENT_PATH, nothing, { method: 'DELETE' }).then(
    () => 'done',
    (error: FailedCall) => {
      if (error.status === 409 && error.body.code === 'IN_MATCH') return 'in_match';
      console.error('[safetyConsent] withdraw DELETE failed', error);
      return 'server_error';
    },
  );
}

export async function deleteAllLocalEvidence(): Promise<ConsentActionResult> {
  if (isCaptureActive()) return { kind: 'in_match' };
  return whenDelivered('delete all', async (capture) => {
    // Sending evidence takes its time, enough for a match to begin.
    if (isCaptureActive()) return { kind: 'in_match' };
    await deleteOwnCaptures(capture);
    return { kind: 'done' };
  });
}

async function whenDelivered(
  name: string,
  action: (capture: DesktopBridge['capture']) => Promise<ConsentActionResult>,
): Promise<ConsentActionResult> {
  const capture = desktopBridge()?.capture;
  if (!capture) return { kind: 'error' };
  try {
    const outcome = await afterEvidenceDelivered(() => action(capture));
    return outcome.ok ? outcome.value : { kind: 'blocked' };
  } catch (error) {
    console.error(`[safetyConsent] ${name} failed`, error);
    return { kind: 'error' };
  }
}
