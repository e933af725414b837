/** Answers of `/api/legal/*`; `/api/legal/<document>/view` is the same document as a page for the browser. */

export type LegalDocumentKey = 'terms' | 'privacy';

/** GET `/api/legal/version` */
export interface LegalVersionAnswer {
  version: string;
}

export interface LegalPoint {
  title: string;
  /** In plain words. */
  plain: string;
  /** Where the full text says so. */
  covers: string;
}

/** GET `/api/legal/summary` */
export interface LegalSummary {
  version: string;
  /** As it is shown. */
  effectiveDate: string;
  points: LegalPoint[];
}

/** GET `/api/legal/terms` and `/api/legal/privacy` */
export interface LegalDocument {
  title: string;
  html: string;
}
