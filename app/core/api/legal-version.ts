import { readRecord } from './answers';
import { textOrNull } from './fields';
import { SERVER_ORIGIN } from './origin';

const LEGAL_VERSION_TIMEOUT_MS = 10_000;

/** The service's current terms version, or null when it can't be learned. */
export async function fetchLegalVersion(): Promise<string | null> {
  try {
    const response = await fetch(`${SERVER_ORIGIN}/api/legal/version`, {
      cache: 'no-store',
      signal: AbortSignal.timeout(LEGAL_VERSION_TIMEOUT_MS),
    });
    return response.ok ? textOrNull((await readRecord(response)).version) : null;
  } catch {
    return null;
  }
}
