import { isRecord, type UnknownRecord } from '#shared/lib/records';

/** The text for requests that got no answer. */
export const SERVER_UNAVAILABLE = 'Server unavailable — check your connection';

/** The answer's JSON object, or an empty record when there is none. */
export async function readRecord(response: Response): Promise<UnknownRecord> {
  const body: unknown = await response.json().catch(() => null);
  return isRecord(body) ? body : {};
}

/** The text of whatever a request rejected with. */
export function messageOf(error: unknown): string {
  return error instanceof Error ? error.message : String(error);
}
