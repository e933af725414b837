import { isRecord, type UnknownRecord } from '#shared/lib/records';

/** The answer's JSON object, or an empty record when there is none. */
export async function readRecord(response: Response): Promise<UnknownRecord> {
  const body: unknown = await response.json().catch(() => null);
  return isRecord(body) ? body : {};
}

/** What the service says went wrong, or the screen's own text when it says nothing. */
export function errorText(body: unknown, fallback: string): string {
  return isRecord(body) && typeof body.error === 'string' && body.error !== '' ? body.error : fallback;
}
