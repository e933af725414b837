/*
 * Gives each legal document a short and a full title; a key without titles doesn't compile.
 */
import type { LegalDocumentKey } from '#shared/api/legal';

interface LegalTitle {
  short: string;
  full: string;
}

export const LEGAL_TITLES: Readonly<Record<LegalDocumentKey, LegalTitle>> = {
  terms: { short: 'Terms of Service', full: 'Terms of Service & EULA' },
  privacy: { short: 'Privacy Policy', full: 'Privacy Policy' },
};
