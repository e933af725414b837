import { isRecord, type UnknownRecord } from '#shared/lib/records';

/** The text for requests that got no answer. */
export const SERVER_UNAVAILABLE = 'Server unavailable — check your connection';

/** Makes a request that gets no answer reject with the text to show. */
export async function reached(request: Promise<Response>): Promise<Response> {
  return request.catch(() => {
    throw new Error(SERVER_UNAVAILABLE);
  });
}

/** The answer's JSON object, or an empty record when there is none. */
export async function readRecord(response: Response): Promise<UnknownRecord> {
  const body: unknown = await response.json().catch(() => null);
  return isRecord(body) ? body : {};
}

/** What the service says went wrong, or the screen's own text when it says nothing. */
export function errorText(body: unknown, fallback: string): string {
  return isRecord(body) && typeof body.error === 'string' && body.error !== '' ? body.error : fallback;
}

/** The text of whatever a request rejected with. */
export function messageOf(error: unknown): string {
  return error instanceof Error ? error.message : String(error);
}

/** The answer's JSON object; a refusal rejects with the text to show. */
export async function acceptedRecord(response: Response, fallback: string): Promise<UnknownRecord> {
  const body = await readRecord(response);
  if (!response.ok) throw new Error(errorText(body, fallback));
  return body;
}
