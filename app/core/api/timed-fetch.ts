import { forgetUnanswered, postUnderKey } from './lost-answers';
import { isServiceUrl } from './origin';

/** A service that hasn't begun to answer by then is taken for lost. */
const ANSWER_LIMIT_MS = 20_000;

/** Lines that falter for a moment shouldn't cost a long download. */
const PAUSE_LIMIT_MS = 60_000;

/** What a slow line manages. Nothing tells how far an upload has come, so it gets the time that it needs there. */
const UPLOAD_BYTES_PER_MS = 16;

/** These hold nothing, but browsers give them a body, with which no other answer can be made. */
const EMPTY_STATUSES: readonly number[] = [204, 205, 304];

/**
 * `fetch` for everything that is asked of the service. Every request ends: one that brings nothing any more fails,
 * while an answer that still moves may take as long as it needs. What is posted again because its answer was lost is
 * made once.
 */
export function timedFetch(url: string, options: RequestInit = {}): Promise<Response> {
  if (options.method === 'POST' && isServiceUrl(url)) return postUnderKey(url, options, fetchInTime);
  if (options.method === 'DELETE') forgetUnanswered();
  return fetchInTime(url, options);
}

async function fetchInTime(url: string, options: RequestInit): Promise<Response> {
  const silence = new AbortController();
  function inTime<T>(answer: Promise<T>, limitMs: number): Promise<T> {
    const giveUp = () => silence.abort(new DOMException('The service says nothing', 'TimeoutError'));
    const timer = setTimeout(giveUp, limitMs);
    return answer.finally(() => clearTimeout(timer));
  }

  const signals = [silence.signal, ...(options.signal ? [options.signal] : [])];
  const request = fetch(url, { ...options, signal: AbortSignal.any(signals) });
  const response = await inTime(request, ANSWER_LIMIT_MS + sizeOf(options.body) / UPLOAD_BYTES_PER_MS);
  if (!response.body || EMPTY_STATUSES.includes(response.status)) return response;
  const reader = response.body.getReader();
  const body = new ReadableStream<Uint8Array>(
    {
      async pull(controller) {
        const { done, value } = await inTime(reader.read(), PAUSE_LIMIT_MS);
        if (done) controller.close();
        else controller.enqueue(value);
      },
      cancel: (reason) => reader.cancel(reason),
    },
    // Time counts while somebody waits for more, and not while what has come is being worked on.
    { highWaterMark: 0 },
  );
  return new Response(body, response);
}

function sizeOf(body: RequestInit['body']): number {
  if (body instanceof Blob) return body.size;
  if (!(body instanceof FormData)) return 0;
  return [...body.values()].reduce((total, value) => total + (value instanceof Blob ? value.size : 0), 0);
}
