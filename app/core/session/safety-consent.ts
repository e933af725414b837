import { storedText } from '#modules/kit/device/stored-value';
import { SAFETY_CAPTURE_CONSENT_VERSION } from '#shared/evidence/consent';
import { listenerList } from '../async/listeners';

// The consent is the account's own now; older versions kept one on the device.
storedText('device', 'vyr_screenshot_consent').clear();

/** The session as the safety captures see it, without their depending on the session's store. */
export interface SafetyConsentProvider {
  /** The version of the consent that the account has given. */
  consentVersion(): string | null;
  isAuthenticated(): boolean;
  setConsentVersion(version: string | null): void;
  refreshConsent(): Promise<boolean>;
}

let provider: SafetyConsentProvider | null = null;

export function setSafetyConsentProvider(session: SafetyConsentProvider): void {
  provider = session;
}

export function currentConsentVersion(): string | null {
  return provider?.consentVersion() ?? null;
}

/** Whether the account has agreed to the text that the client shows. */
export function hasSafetyConsent(): boolean {
  return currentConsentVersion() === SAFETY_CAPTURE_CONSENT_VERSION;
}

export function setConsentVersion(version: string | null): void {
  provider?.setConsentVersion(version);
}

/** Asks the service for the account's consent; false when it couldn't be learned. */
export async function refreshConsent(): Promise<boolean> {
  try {
    return (await provider?.refreshConsent()) ?? false;
  } catch {
    return false;
  }
}

export function isSignedIn(): boolean {
  return provider?.isAuthenticated() ?? false;
}

const listeners = listenerList();

/** Calls the listener when somebody signs in or out or the consent changes; answers the function that removes it. */
export const onSessionChange = listeners.add;

export const notifySessionChange = listeners.tell;
