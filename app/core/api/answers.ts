import { isRecord, type UnknownRecord } from '#shared/lib/records';

/** The error text for requests that got no response. */
export const SERVER_UNAVAILABLE = 'Server unavailable — check your connection';

/** The JSON object in the body of a response, or {} if there is none. */
export async function readRecord(response: Response): Promise<UnknownRecord> {
  const body: unknown = await response.json().catch(() => null);
  return isRecord(body) ? body : {};
}

/** The message of a caught error. */
export function messageOf(error: unknown): string {
  return error instanceof Error ? error.message : String(error);
}
