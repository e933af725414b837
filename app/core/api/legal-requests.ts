import type { LegalDocument, LegalDocumentKey, LegalSummary } from '#shared/api/legal';
import { isRecord } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import { textOrNull } from './fields';
import { SERVER_ORIGIN } from './origin';

const LEGAL_TIMEOUT_MS = 10_000;

/** What players agree to is open to everybody, and read anew each time unless the caller says otherwise. */
export async function fetchLegalJson(path: string, cache: RequestCache = 'no-store'): Promise<unknown> {
  const response = await fetch(SERVER_ORIGIN + path, {
    cache,
    signal: AbortSignal.timeout(LEGAL_TIMEOUT_MS),
  });
  if (!response.ok) throw new Error(`HTTP ${response.status}`);
  return response.json();
}

/** The service's current terms version, or null when it can't be learned. */
export async function fetchLegalVersion(): Promise<string | null> {
  const body = await fetchLegalJson('/api/legal/version').catch(() => null);
  return isRecord(body) ? textOrNull(body.version) : null;
}

export async function fetchLegalSummary(): Promise<LegalSummary> {
  const body = await fetchLegalJson('/api/legal/summary');
  const { version, effectiveDate, points } = isRecord(body) ? body : {};
  return {
    version: textOf(version),
    effectiveDate: textOf(effectiveDate),
    points: Array.isArray(points) ? points.filter(isRecord).map(readPoint) : [],
  };
}

function readPoint({ title, plain, covers }: Record<string, unknown>) {
  return {
    title: textOf(title),
    plain: textOf(plain),
    covers: textOf(covers),
  };
}

export async function fetchLegalDocument(
  document: LegalDocumentKey,
  cache?: RequestCache,
): Promise<LegalDocument> {
  const body = await fetchLegalJson(`/api/legal/${document}`, cache);
  if (!isRecord(body) || typeof body.html !== 'string') throw new Error(`No text for ${document}`);
  return { title: textOf(body.title), html: body.html };
}
