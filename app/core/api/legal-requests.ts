import { LegalDocument, type LegalDocumentKey, LegalSummary, LegalVersionAnswer } from '#shared/api/legal';
import type { Read, Schema } from '#shared/lib/reading';
import { callService } from './call-service';

const LEGAL_TIMEOUT_MS = 10_000;

/**
 * Legal documents need no sign-in. By default they aren't cached, because players must agree to the current version.
 */
function fetchLegalJson<S extends Schema>(
  path: string,
  schema: S,
  cache: RequestCache = 'no-store',
): Promise<Read<S>> {
  const signal = AbortSignal.timeout(LEGAL_TIMEOUT_MS);
  return callService(`/api/legal/${path}`, schema, { via: fetch, signal, cache });
}

/** The version of the current terms, or null if the request failed. */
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
