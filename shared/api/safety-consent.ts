import { id, type Read, record } from '#shared/lib/reading';

/** POST `/api/me/safety-capture-consent` grants the consent, DELETE withdraws it. */
export interface SafetyConsentRequest {
  version: string;
}

export const SafetyConsentAnswer = record({
  /** The consent version that is now stored. */
  safetyCaptureConsentVersion: id,
});
export type SafetyConsentAnswer = Read<typeof SafetyConsentAnswer>;
