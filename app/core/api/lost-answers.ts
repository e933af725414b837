import { kept } from '#modules/kit/frame/kept';
import { KNOWS_REQUEST_KEYS_HEADER, REQUEST_KEY_HEADER } from '#shared/api/request-key';
import { MINUTE_MS } from '#shared/lib/dates';
import { sessionSignal } from '../session/session';

/** After this time, the same body counts as a new request and not as a retry. */
const SAME_TRY_MS = 10 * MINUTE_MS;

interface Unanswered {
  key: string;
  content: string;
  until: number;
}

/** Send keys only to a service that announced support for them: others may refuse requests with an unknown header. */
let areKeysKnown = false;

/** Reads from a response whether the service supports request keys. */
export function learnRequestKeys(answer: Response): void {
  areKeysKnown ||= answer.headers.has(KNOWS_REQUEST_KEYS_HEADER);
}

/** Per session: URL → the last POST to it that got no answer. */
const unansweredOf = kept((_session: AbortSignal) => new Map<string, Unanswered>());

/**
 * Sends a POST with a request key, if the service supports them. If the answer is lost, the service may have created
 * the record nevertheless. A retry therefore sends the same key, and the service answers with the record that it
 * already created. After an answer, or with another body, the next POST gets a new key.
 */
export async function postUnderKey(url: string, options: RequestInit): Promise<Response> {
  if (!areKeysKnown) return fetch(url, options);
  const unanswered = unansweredOf(sessionSignal());
  const content = contentOf(options.body);
  const last = unanswered.get(url);
  unanswered.delete(url);
  const isSameTry = last?.content === content && performance.now() < last.until;
  const key = isSameTry ? last.key : crypto.randomUUID();

  const headers = new Headers(options.headers);
  headers.set(REQUEST_KEY_HEADER, key);
  let isAnswered = false;
  try {
    const response = await fetch(url, { ...options, headers });
    const body = await response.blob().catch(() => null);
    isAnswered = response.status < 500 && body !== null;
    return new Response(body?.size ? body : null, response);
  } finally {
    if (!isAnswered && content !== null)
      unanswered.set(url, { key, content, until: performance.now() + SAME_TRY_MS });
  }
}

/**
 * Call before a DELETE: the player may be deleting the record whose answer was lost, and the next POST must create a
 * new one.
 */
export function forgetUnanswered(): void {
  unansweredOf(sessionSignal()).clear();
}

/** Equal for equal bodies. Null for types of bodies that can't be compared. */
function contentOf(body: RequestInit['body']): string | null {
  if (body instanceof FormData)
    return JSON.stringify([...body].map(([name, value]) => [name, traitsOf(value)]));
  return typeof (body ?? '') === 'string' ? String(body ?? '') : null;
}

function traitsOf(value: FormDataEntryValue) {
  return typeof value === 'string' ? value : [value.name, value.type, value.size, value.lastModified];
}
