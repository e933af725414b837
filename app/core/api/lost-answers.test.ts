/*
 * Checks when a repeated POST carries the same request key as an earlier one. The cases replace
 * the global fetch with scripted answers, send their requests in order and compare the keys by
 * position, since the keys themselves are random. The module remembers for good that the service
 * supports keys, so the test that expects none has to run before the first call of knowKeys.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { KNOWS_REQUEST_KEYS_HEADER, REQUEST_KEY_HEADER } from '#shared/api/request-key';
import { MINUTE_MS } from '#shared/lib/dates';
import { beginSession, endSession } from '../session/session';
import { authedFetch } from './authed-fetch';
import { SERVER_ORIGIN } from './origin';

beforeEach(endSession);

/**
 * A fetch without any response rejects with a TypeError.
 */
const lost = () => Promise.reject(new TypeError('Failed to fetch'));
const made = async () => Response.json({}, { status: 201 });
/**
 * The status arrives, but reading the body fails, so the POST still counts as unanswered.
 */
const brokenOff = async () =>
  new Response(new ReadableStream({ pull: (body) => body.error(new Error('cut')) }));

/**
 * One response with the announcing header is enough. It answers a GET, so no key is used up before
 * the posts of a case.
 */
async function knowKeys(): Promise<void> {
  const headers = { [KNOWS_REQUEST_KEYS_HEADER]: 'true' };
  vi.stubGlobal('fetch', async () => Response.json({}, { headers }));
  await authedFetch(`${SERVER_ORIGIN}/api/things`);
}

/**
 * Sends the posts one after the other. Returns the index of the request key of each: the same number means the same
 * key.
 */
async function keysOf(
  ...posts: { answer: () => Promise<Response>; body?: BodyInit; before?: () => void; method?: string }[]
) {
  const keys: (string | null)[] = [];
  for (const { answer, body = 'a', before, method = 'POST' } of posts) {
    before?.();
    vi.stubGlobal('fetch', (_url: string, { headers }: RequestInit) => {
      // A DELETE isn't recorded, so the expected numbers count POSTs only.
      if (method === 'POST') keys.push(new Headers(headers).get(REQUEST_KEY_HEADER));
      return answer();
    });
    // Lost answers reject here by design, and the next request must still go out.
    await authedFetch(`${SERVER_ORIGIN}/api/things`, { method, body }).catch(() => {});
  }
  // Missing keys would also get equal numbers below and look like a reused key, so they have to
  // fail first.
  expect(keys).not.toContain(null);
  // Each key becomes the index of its first use: k1, k1, k2 gives 0, 0, 2. A new key after two
  // equal ones is therefore 2 and not 1.
  return keys.map((key) => keys.indexOf(key));
}

test('no request key is sent before the service has announced support for them', async () => {
  const posts: unknown[] = [];
  vi.stubGlobal('fetch', async (_url: string, { headers }: RequestInit) => {
    posts.push([...new Headers(headers).keys()]);
    return Response.json({});
  });
  const headers = { 'Content-Type': 'application/json' };
  await authedFetch(`${SERVER_ORIGIN}/api/things`, { method: 'POST', headers, body: '{}' });
  expect(posts).toEqual([['Content-Type']]);
});

const form = (name: string) => {
  const fields = new FormData();
  // The modification time is one of the traits by which files are compared. Left to its default,
  // the time of creation, it could make two forms with the same file differ.
  fields.set('file', new File(['.'], name, { lastModified: 1 }));
  return fields;
};

test.each([
  {
    told: 'reused after a lost answer',
    posts: [{ answer: lost }, { answer: lost }, { answer: made }],
    keys: [0, 0, 0],
  },
  {
    told: 'reused after an incomplete answer',
    posts: [{ answer: brokenOff }, { answer: made }],
    keys: [0, 0],
  },
  {
    told: 'reused after a server error',
    posts: [{ answer: async () => new Response('', { status: 502 }) }, { answer: made }],
    keys: [0, 0],
  },
  { told: 'new after success', posts: [{ answer: made }, { answer: made }], keys: [0, 1] },
  {
    told: 'new after a refusal',
    posts: [{ answer: async () => new Response('', { status: 409 }) }, { answer: made }],
    keys: [0, 1],
  },
  {
    told: 'new for another body',
    posts: [{ answer: lost }, { answer: lost, body: 'b' }, { answer: made }],
    keys: [0, 1, 2],
  },
  {
    told: 'reused for the same file and new for another one',
    posts: [
      { answer: lost, body: form('a.png') },
      { answer: lost, body: form('a.png') },
      { answer: lost, body: form('b.png') },
    ],
    keys: [0, 0, 2],
  },
  {
    told: 'new for another player',
    posts: [
      { answer: lost },
      { answer: made, before: () => beginSession({ token: 't2', playerId: 'p2', remember: false }) },
    ],
    keys: [0, 1],
  },
  {
    told: 'new after a DELETE',
    posts: [{ answer: lost }, { answer: made, method: 'DELETE' }, { answer: made }],
    keys: [0, 1],
  },
  {
    told: 'new after more than ten minutes',
    posts: [{ answer: lost }, { answer: made, before: () => vi.advanceTimersByTime(11 * MINUTE_MS) }],
    keys: [0, 1],
  },
])('the request key is $told', async ({ posts, keys }) => {
  // Fake time lets a case pass the limit of ten minutes by moving on 11 minutes at once.
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  await knowKeys();
  expect(await keysOf(...posts)).toEqual(keys);
});
