/*
 * Checks an account's email, age and consent, in that order, and reports only the first obstacle.
 */
import type { ApiError } from '#shared/api/errors';
import { SAFETY_CAPTURE_CONSENT_VERSION } from '#shared/evidence/consent';
import { type Account, webcamEligible } from '../accounts/account';

/** The reason why this account may not join a webcam match, or null if it may. */
export function admissionRefusal(account: Account, now: Date): ApiError | null {
  const { emailVerified, birthDate, safetyCaptureConsentVersion } = account;
  if (!emailVerified) return { error: 'Verify your email to play.', code: 'EMAIL_UNVERIFIED' };
  // A missing birth date gets its own code, so it must be tested before the age check.
  if (birthDate === null) {
    return { error: 'Add your date of birth to use Webcam Play.', code: 'AGE_REQUIRED' };
  }
  if (!webcamEligible(account, now)) {
    return { error: 'Webcam Play is for players 18 and older.', code: 'AGE_RESTRICTED' };
  }
  // Consent to any other version than the current one counts as none.
  if (safetyCaptureConsentVersion !== SAFETY_CAPTURE_CONSENT_VERSION) {
    return { error: 'Agree to safety captures to play over webcams.', code: 'CAPTURE_CONSENT_REQUIRED' };
  }
  return null;
}
