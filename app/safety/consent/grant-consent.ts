import { SafetyConsentAnswer, type SafetyConsentRequest } from '#shared/api/safety-consent';
import { SAFETY_CAPTURE_CONSENT_VERSION } from '#shared/evidence/consent';
import { nothing } from '#shared/lib/reading';
import { callService, succeeds } from '../../core/api/call-service';
import { jsonRequest } from '../../core/api/json-request';
import { setConsentVersion } from '../../core/session/safety-consent';
import { useToastStore } from '../../core/toasts/toast-store';

/** POST gives the consent, DELETE withdraws it. */
export const CONSENT_PATH = '/api/me/safety-capture-consent';

/** Saves the consent to the account. Returns the saved version, or null if the request failed. */
export async function sendSafetyConsent(): Promise<string | null> {
  try {
    const { safetyCaptureConsentVersion } = await callService(
      CONSENT_PATH,
      SafetyConsentAnswer,
      jsonRequest<SafetyConsentRequest>('POST', { version: SAFETY_CAPTURE_CONSENT_VERSION }),
    );
    return safetyCaptureConsentVersion;
  } catch (error) {
    console.error('[safetyConsent] grant failed', error);
    return null;
  }
}

/** Withdraws the consent from the account. Returns whether the request succeeded. */
export function revokeSafetyConsent(): Promise<boolean> {
  return succeeds(callService(CONSENT_PATH, nothing, { method: 'DELETE' }));
}

/** Saves the consent to the account and applies it to the session. Returns whether the request succeeded. */
export async function grantSafetyConsent(): Promise<boolean> {
  const version = await sendSafetyConsent();
  if (!version) return false;
  setConsentVersion(version);
  return true;
}

/** For the onboarding, which continues even if the request fails: a toast tells the player. */
export async function grantSafetyConsentOrWarn(granted: boolean): Promise<boolean> {
  if (!granted) return false;
  const isSaved = await grantSafetyConsent();
  if (!isSaved) {
    useToastStore.getState().push({
      title: 'Consent not saved',
      body: 'We could not save your safety capture consent. You will be asked again before Webcam Play.',
      tone: 'error',
    });
  }
  return isSaved;
}
