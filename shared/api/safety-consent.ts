/** POST `/api/me/safety-capture-consent`; DELETE there withdraws the consent. */
export interface SafetyConsentRequest {
  version: string;
}

export interface SafetyConsentAnswer {
  /** What the account holds now. */
  safetyCaptureConsentVersion: string;
}
