import { LegalDocument, type LegalDocumentKey, LegalSummary, LegalVersionAnswer } from '#shared/api/legal';
import type { Read, Schema } from '#shared/lib/reading';
import { callService } from './call-service';
import { plainFetch } from './plain-fetch';

const LEGAL_TIMEOUT_MS = 10_000;

/** What players agree to is open to everybody, and read anew each time unless the caller says otherwise. */
function fetchLegalJson<S extends Schema>(
  path: string,
  schema: S,
  cache: RequestCache = 'no-store',
): Promise<Read<S>> {
  const signal = AbortSignal.timeout(LEGAL_TIMEOUT_MS);
  return callService(`/api/legal/${path}`, schema, { via: plainFetch, signal, cache });
}

/** The service's current terms version, or null when it can't be learned. */
export function fetchLegalVersion(): Promise<string | null> {
  return fetchLegalJson('version', LegalVersionAnswer).then(
    ({ version }) => version,
    () => null,
  );
}

export function fetchLegalSummary(): Promise<LegalSummary> {
  return fetchLegalJson('summary', LegalSummary);
}

export function fetchLegalDocument(document: LegalDocumentKey, cache?: RequestCache): Promise<LegalDocument> {
  return fetchLegalJson(document, LegalDocument, cache);
}
