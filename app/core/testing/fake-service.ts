import { vi } from 'vitest';
import { SERVER_ORIGIN } from '../api/origin';

interface FakeRequest {
  /** Method and path: "POST /api/auth/login". */
  call: string;
  body: unknown;
  authorization: string | null;
}

/** The body of the response, a whole response, or a function that returns one of them. */
type Answer = object | ((request: FakeRequest) => object | Promise<object>);

/**
 * Replaces `fetch` with a fake service. Requests without an answer fail like a lost connection. Returns the list of all
 * requests, which grows with each one.
 */
export function fakeService(answers: Record<string, Answer>): FakeRequest[] {
  const requests: FakeRequest[] = [];
  vi.stubGlobal('fetch', async (url: string, options: RequestInit = {}) => {
    const request = {
      call: `${options.method ?? 'GET'} ${url.replace(SERVER_ORIGIN, '')}`,
      body: typeof options.body === 'string' ? JSON.parse(options.body) : options.body,
      authorization: new Headers(options.headers).get('Authorization'),
    };
    requests.push(request);
    const answer = answers[request.call];
    if (!answer) throw new TypeError('Failed to fetch');
    const made = await Promise.race([
      typeof answer === 'function' ? answer(request) : answer,
      ended(options),
    ]);
    options.signal?.throwIfAborted();
    return made instanceof Response ? made.clone() : Response.json(made);
  });
  return requests;
}

/** Rejects when the client aborts the request. */
function ended({ signal }: RequestInit): Promise<never> {
  return new Promise((_resolve, reject) => {
    signal?.addEventListener('abort', () => reject(signal.reason));
  });
}

export function refusal(status: number, body: object = {}): Response {
  return Response.json(body, { status });
}
