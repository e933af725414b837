import { date, filledText, list, longText, type Read, record, text, where } from '#shared/lib/reading';

/** Answers of `/api/legal/*`. `/api/legal/<document>/view` is the same document as a web page. */

export type LegalDocumentKey = 'terms' | 'privacy';

/** GET `/api/legal/version` */
export const LegalVersionAnswer = record({ version: filledText });
export type LegalVersionAnswer = Read<typeof LegalVersionAnswer>;

export const LegalPoint = record({
  title: text,
  /** A summary in plain language. */
  plain: text,
  /** The sections of the full text that the summary covers. */
  covers: text,
});
export type LegalPoint = Read<typeof LegalPoint>;

/** GET `/api/legal/summary` */
export const LegalSummary = record({
  version: text,
  /** Already formatted for display. */
  effectiveDate: date,
  points: list(LegalPoint),
});
export type LegalSummary = Read<typeof LegalSummary>;

/** GET `/api/legal/terms` and `/api/legal/privacy` */
export const LegalDocument = record({ title: text, html: where(longText, (html) => html !== '') });
export type LegalDocument = Read<typeof LegalDocument>;
