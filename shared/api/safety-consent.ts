import { id, type Read, record } from '#shared/lib/reading';

/** POST `/api/me/safety-capture-consent`; DELETE there withdraws the consent. */
export interface SafetyConsentRequest {
  version: string;
}

export const SafetyConsentAnswer = record({
  /** What the account holds now. */
  safetyCaptureConsentVersion: id,
});
export type SafetyConsentAnswer = Read<typeof SafetyConsentAnswer>;
