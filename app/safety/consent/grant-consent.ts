import type { SafetyConsentRequest } from '#shared/api/safety-consent';
import { SAFETY_CAPTURE_CONSENT_VERSION } from '#shared/evidence/consent';
import { readRecord } from '../../core/api/answers';
import { authedFetch } from '../../core/api/authed-fetch';
import { textOrNull } from '../../core/api/fields';
import { jsonRequest } from '../../core/api/json-request';
import { SERVER_ORIGIN } from '../../core/api/origin';
import { setConsentVersion } from '../../core/session/safety-consent';
import { sameSession } from '../../core/session/session';
import { useToastStore } from '../../core/toasts/toast-store';

/** POST gives the consent, DELETE withdraws it. */
export const CONSENT_URL = `${SERVER_ORIGIN}/api/me/safety-capture-consent`;

/** Answers the version of the consent that the account holds now, or null when it couldn't be saved. */
export async function sendSafetyConsent(): Promise<string | null> {
  try {
    const response = await authedFetch(
      CONSENT_URL,
      jsonRequest<SafetyConsentRequest>('POST', { version: SAFETY_CAPTURE_CONSENT_VERSION }),
    );
    if (!response.ok) return null;
    return textOrNull((await readRecord(response)).safetyCaptureConsentVersion);
  } catch (error) {
    console.error('[safetyConsent] grant failed', error);
    return null;
  }
}

/** Answers whether the account holds no consent any more. */
export async function revokeSafetyConsent(): Promise<boolean> {
  const response = await authedFetch(CONSENT_URL, { method: 'DELETE' }).catch(() => null);
  return response?.ok ?? false;
}

/** Answers whether the account holds the consent now. */
export async function grantSafetyConsent(): Promise<boolean> {
  const isSameSession = sameSession();
  const version = await sendSafetyConsent();
  if (!version || !isSameSession()) return false;
  setConsentVersion(version);
  return true;
}

/** For onboarding, which goes on in any case. */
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
