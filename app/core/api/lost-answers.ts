import { kept } from '#modules/kit/frame/kept';
import { KNOWS_REQUEST_KEYS_HEADER, REQUEST_KEY_HEADER } from '#shared/api/request-key';
import { MINUTE_MS } from '#shared/lib/dates';
import { sessionSignal } from '../session/session';

/** Whoever sends the same after a longer while means another one. */
const SAME_TRY_MS = 10 * MINUTE_MS;

interface Unanswered {
  key: string;
  content: string;
  until: number;
}

/** Any other service may refuse a request for a header that it doesn't know. */
let areKeysKnown = false;

/** Takes from an answer whether the service knows what keys are for. */
export function learnRequestKeys(answer: Response): void {
  areKeysKnown ||= answer.headers.has(KNOWS_REQUEST_KEYS_HEADER);
}

/** By address, for each session its own. */
const unansweredOf = kept((_session: AbortSignal) => new Map<string, Unanswered>());

/**
 * Posts something, under a key of its own if the service knows them. It may have made it although its answer never
 * came, so the next try has the same key, by which the service answers what it made. Once there was an answer, or
 * something else is sent to the same address, the next one is a new thing.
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

/** Whoever deletes something may have found there what was made after all. What they post next is a new thing. */
export function forgetUnanswered(): void {
  unansweredOf(sessionSignal()).clear();
}

/** The same text for the same content; null for what can't be told apart. */
function contentOf(body: RequestInit['body']): string | null {
  if (body instanceof FormData)
    return JSON.stringify([...body].map(([name, value]) => [name, traitsOf(value)]));
  return typeof (body ?? '') === 'string' ? String(body ?? '') : null;
}

function traitsOf(value: FormDataEntryValue) {
  return typeof value === 'string' ? value : [value.name, value.type, value.size, value.lastModified];
}
