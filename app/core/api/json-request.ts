import type { UnknownRecord } from '#shared/lib/records';
import { acceptedRecord } from './answers';
import { SERVER_ORIGIN } from './origin';

/** Options of a request that carries JSON; name the request type, so that the service and the page agree on it. */
export function jsonRequest<Body>(method: 'PATCH' | 'POST' | 'PUT', body: Body): RequestInit {
  return { method, headers: { 'Content-Type': 'application/json' }, body: JSON.stringify(body) };
}

/** A request in nobody's name, as signing in is; a refusal rejects with the text to show. */
export async function postUnsigned<Body>(path: string, body: Body, fallback: string): Promise<UnknownRecord> {
  return acceptedRecord(await fetch(`${SERVER_ORIGIN}${path}`, jsonRequest('POST', body)), fallback);
}
