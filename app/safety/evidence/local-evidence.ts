/*
 * Lets the player withdraw their consent or delete their captures, but only after the evidence
 * that reports have requested was delivered. Both actions pass through the same wrapper, which
 * finds the capture bridge, waits for the delivery and turns failures into result kinds instead of
 * rejections.
 */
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

/** "blocked" means that a report still needs frames from this device. Nothing was changed then. */
export interface ConsentActionResult {
  /**
   * "error" can also follow a successful withdrawal, if deleting the captures fails afterwards.
   */
  kind: 'done' | 'in_match' | 'server_error' | 'blocked' | 'error';
}

/** The texts for these results in the settings. */
export const SAFETY_SETTINGS_TEXTS = {
  in_match: 'Not available during a match',
  server_error: "Couldn't reach the server, nothing was changed; try again",
  blocked: 'Could not send pending report evidence; try again when online',
} as const;

/** Withdraws the consent and deletes the player's captures. */
export function withdrawSafetyConsent(): Promise<ConsentActionResult> {
  // Remembered before the upload, which may take long enough for the player to change.
  const isSameSession = sameSession();
  return whenDelivered('withdraw', async (capture) => {
    // If another player has signed in meanwhile, don't withdraw theirs.
    if (!isSameSession()) return { kind: 'error' };
    // The account comes first: if the service refuses, the local consent and the captures stay
    // untouched.
    const kind = await withdrawFromAccount();
    if (kind !== 'done') return { kind };
    // The session may also have changed during the request, and the next player's consent must not
    // be cleared.
    if (isSameSession()) setConsentVersion(null);
    await deleteOwnCaptures(capture);
    return { kind };
  });
}

function withdrawFromAccount(): Promise<'done' | 'in_match' | 'server_error'> {
  return callService(CONSENT_PATH, nothing, { method: 'DELETE' }).then(
    () => 'done',
    (error: FailedCall) => {
      // The status alone isn't enough, since a 409 without this code counts as a server error.
      if (error.status === 409 && error.body.code === 'IN_MATCH') return 'in_match';
      console.error('[safetyConsent] withdraw DELETE failed', error);
      return 'server_error';
    },
  );
}

/**
 * Deletes the player's captures but leaves their consent in place.
 */
export async function deleteAllLocalEvidence(): Promise<ConsentActionResult> {
  if (isCaptureActive()) return { kind: 'in_match' };
  return whenDelivered('delete all', async (capture) => {
    // A match may have started while the evidence was being uploaded.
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
    // The action is part of the run, so no poll can read the captures while they are being
    // deleted.
    const outcome = await afterEvidenceDelivered(() => action(capture));
    return outcome.ok ? outcome.value : { kind: 'blocked' };
  } catch (error) {
    console.error(`[safetyConsent] ${name} failed`, error);
    return { kind: 'error' };
  }
}
