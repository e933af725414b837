import { errorText, lostAnswerText } from '#shared/api/refusal';
import { forgiving, type Read, read, type Schema } from '#shared/lib/reading';
import { isRecord, type UnknownRecord } from '#shared/lib/records';
import { SERVER_UNAVAILABLE } from './answers';
import { authedFetch, quietFetch } from './authed-fetch';
import { SERVER_ORIGIN } from './origin';

interface CallOptions extends RequestInit {
  /** The error text if the service sends none. */
  failure?: string | ((status: number) => string);
  /** Always show `failure`, even if the service sends an error text of its own. */
  ignoresReason?: boolean;
  /** The error text if there was no response. */
  noAnswer?: string;
  /** Sending the request twice would create a duplicate, so the text for a missing response warns of that. */
  creates?: boolean;
  /** Default: `authedFetch`. `fetch` sends no token. */
  via?: typeof authedFetch;
}

/** The only error with which `callService` rejects. Its message can be shown to the player. */
export class FailedCall extends Error {
  override readonly name = 'FailedCall';
  /** The HTTP status, or 0 if there was no response. */
  readonly status: number;
  /** The body of the response, e.g. with the `code` of a refusal. */
  readonly body: UnknownRecord;

  constructor(message: string, status = 0, body: unknown = null) {
    super(message);
    this.status = status;
    this.body = isRecord(body) ? body : {};
  }
}

/** Whether the service refused the request. False for lost connections and invalid responses. */
export function isRefusal(error: unknown): error is FailedCall {
  return error instanceof FailedCall && error.status >= 400;
}

/** Calls the service and returns its answer, validated by the schema. Rejects with a `FailedCall`. */
export async function callService<S extends Schema>(
  path: string,
  schema: S,
  {
    failure = 'Something went wrong. Please try again.',
    ignoresReason = false,
    noAnswer = SERVER_UNAVAILABLE,
    creates = false,
    via = authedFetch,
    ...request
  }: CallOptions = {},
): Promise<Read<S>> {
  const response = await via(SERVER_ORIGIN + path, request).catch(() => {
    throw new FailedCall(creates ? lostAnswerText(noAnswer) : noAnswer);
  });
  const { ok, status } = response;
  // Not null if the body is incomplete: the service may send `null` as an answer.
  const body: unknown = await response.json().catch(() => undefined);
  // A change that got a 2xx status was made, so an invalid answer to it isn't an error, unless a required field is
  // missing.
  const isDone = ok && request.method !== undefined && 'fallback' in schema;
  const { success, output } = read(isDone ? forgiving(schema) : schema, body);
  if (ok && success) return output;
  const ownText = typeof failure === 'string' ? failure : failure(status);
  throw new FailedCall(ignoresReason ? ownText : errorText(body, ownText), status, body);
}

/** Whether the call succeeded. For callers that need neither its answer nor its error. */
export function succeeds(call: Promise<unknown>): Promise<boolean> {
  return call.then(
    () => true,
    () => false,
  );
}

/** For polling and other requests that the player didn't cause: returns null on failure and opens no prompts. */
export function loadQuietly<S extends Schema>(path: string, schema: S): Promise<Read<S> | null> {
  return callService(path, schema, { via: quietFetch }).catch(() => null);
}
