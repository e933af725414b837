import { errorText } from '#shared/api/refusal';
import { forgiving, type Read, read, type Schema } from '#shared/lib/reading';
import { isRecord, type UnknownRecord } from '#shared/lib/records';
import { SERVER_UNAVAILABLE } from './answers';
import { authedFetch, quietFetch } from './authed-fetch';
import { SERVER_ORIGIN } from './origin';

interface CallOptions extends RequestInit {
  /** The text to show when the service doesn't say itself what went wrong. */
  failure?: string | ((status: number) => string);
  /** Shows that text whatever the service says itself. */
  ignoresReason?: boolean;
  /** The text to show when there was no answer at all. */
  noAnswer?: string;
  /** `authedFetch` unless told otherwise; `plainFetch` asks in nobody's name. */
  via?: typeof authedFetch;
}

/** Why a call brought nothing: all that `callService` rejects with. The message is the text to show. */
export class FailedCall extends Error {
  override readonly name = 'FailedCall';
  /** 0 when there was no answer at all. */
  readonly status: number;
  /** What the service told beside the text, as the `code` of a refusal. */
  readonly body: UnknownRecord;

  constructor(message: string, status = 0, body: unknown = null) {
    super(message);
    this.status = status;
    this.body = isRecord(body) ? body : {};
  }
}

/** Whether the service said no, rather than nothing or nonsense. */
export function isRefusal(error: unknown): error is FailedCall {
  return error instanceof FailedCall && error.status >= 400;
}

/** Answers what the schema reads from the service's JSON, or rejects with a `FailedCall`. */
export async function callService<S extends Schema>(
  path: string,
  schema: S,
  {
    failure = 'Something went wrong. Please try again.',
    ignoresReason = false,
    noAnswer = SERVER_UNAVAILABLE,
    via = authedFetch,
    ...request
  }: CallOptions = {},
): Promise<Read<S>> {
  const response = await via(SERVER_ORIGIN + path, request).catch(() => {
    throw new FailedCall(noAnswer);
  });
  const { ok, status } = response;
  // An answer that broke off is none, unlike the `null` that a service may send.
  const body: unknown = await response.json().catch(() => undefined);
  // What was done is done, whatever the service says of it, unless the answer brings what the client can't do without.
  const isDone = ok && request.method !== undefined && 'fallback' in schema;
  const { success, output } = read(isDone ? forgiving(schema) : schema, body);
  if (ok && success) return output;
  const ownText = typeof failure === 'string' ? failure : failure(status);
  throw new FailedCall(ignoresReason ? ownText : errorText(body, ownText), status, body);
}

/** For calls whose outcome says it all. */
export function succeeds(call: Promise<unknown>): Promise<boolean> {
  return call.then(
    () => true,
    () => false,
  );
}

/** For what comes by itself, again and again: null when the service doesn't tell, and its refusals open no prompt. */
export function loadQuietly<S extends Schema>(path: string, schema: S): Promise<Read<S> | null> {
  return callService(path, schema, { via: quietFetch }).catch(() => null);
}
