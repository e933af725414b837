/*
 * Turns loosely typed values into fixed verdicts for display: a status into a badge, and a pair of
 * game ids into acceptance or a rejection reason. Anything unrecognized gets the cautious result.
 */
import { ownValue } from '#shared/lib/records';

export interface EvidenceBadge {
  id: 'verified' | 'duplicate' | 'rejected' | 'unverified';
  label: string;
  tone: 'ok' | 'warn' | 'bad';
}

const UNVERIFIED: EvidenceBadge = { id: 'unverified', label: '⚠ Unverified', tone: 'warn' };

const BADGES: Readonly<Record<string, EvidenceBadge>> = {
  verified: { id: 'verified', label: '✔ Verified', tone: 'ok' },
  duplicate: { id: 'duplicate', label: '⚠ Duplicate', tone: 'warn' },
  rejected: { id: 'rejected', label: 'Rejected', tone: 'bad' },
};

/** The players who are asked for evidence. */
export const EVIDENCE_PARTY_LABELS = { reporter: 'Reporter', reported: 'Reported' } as const;

export function evidenceBadge(status: unknown): EvidenceBadge {
  // Looks at own keys only, so inherited names such as `toString` count as unknown.
  return ownValue(BADGES, status) ?? UNVERIFIED;
}

/** Rejects a frame that was captured in another game. Null means accepted. */
export function evidenceFrameRejection(expectedGameId: unknown, gameId: unknown): 'game mismatch' | null {
  // Two missing or two empty ids are equal, but they don't prove a common game and are rejected.
  const sameGame =
    typeof expectedGameId === 'string' &&
    typeof gameId === 'string' &&
    expectedGameId !== '' &&
    expectedGameId.toLowerCase() === gameId.toLowerCase();
  return sameGame ? null : 'game mismatch';
}
