import { storedText } from '#modules/kit/device/stored-value';
import { SAFETY_CAPTURE_CONSENT_VERSION } from '#shared/evidence/consent';
import { listenerList } from '../async/listeners';

// Remove the consent that older versions kept on the device. It belongs to the account now.
storedText('device', 'vyr_screenshot_consent').clear();

/** The part of the session that safety captures need. An interface, so that they don't import the session's store. */
export interface SafetyConsentProvider {
  /** The version of the consent text that the player accepted. */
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

/** Whether the player accepted the version of the consent text that this client shows. */
export function hasSafetyConsent(): boolean {
  return currentConsentVersion() === SAFETY_CAPTURE_CONSENT_VERSION;
}

export function setConsentVersion(version: string | null): void {
  provider?.setConsentVersion(version);
}

/** Loads the consent from the account. Returns false if that failed. */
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

/** Calls the listener when a player signs in or out or the consent changes. Returns the function that removes it. */
export const onSessionChange = listeners.add;

export const notifySessionChange = listeners.tell;
