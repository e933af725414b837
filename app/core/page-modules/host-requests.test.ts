/*
 * Checks what the request functions for page modules send and what they make of different answers,
 * with `fetch` replaced by a mock. Owner keys go through the real saving and lookup code, on top
 * of a small in-memory Cache Storage. The mock is reset before each test, so every test has to set
 * its own response first.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { SERVER_ORIGIN } from '../api/origin';
import { useAuthStore } from '../session/auth-store';
import { consoleApiRequest, hubApiBinary, hubApiRequest } from './host-requests';
import { saveOwnerKey } from './owner-keys';

const fetched = vi.fn<(url: string, options: RequestInit) => Promise<Response>>();

beforeEach(() => {
  fetched.mockReset();
  vi.stubGlobal('fetch', fetched);
});

test("requests about a tournament contain the player's owner key for it", async () => {
  const kept = new Map<string, Response>();
  const cache = {
    // A response body can be read only once, so each lookup gets a copy and the stored key stays
    // readable.
    match: async (place: string) => kept.get(place)?.clone(),
    put: async (place: string, key: Response) => void kept.set(place, key),
  };
  vi.stubGlobal('caches', { open: async () => cache });
  fetched.mockImplementation(async () => Response.json({}));
  const keySent = async (path: string) => {
    await consoleApiRequest(SERVER_ORIGIN, 'GET', path);
    // Looks at the last request that was sent; get() returns null if the header is absent.
    return new Headers(fetched.mock.lastCall?.[1].headers).get('x-organizer-key');
  };

  useAuthStore.setState({ playerId: 'juniper' });
  await saveOwnerKey('a b', 'secret');
  // An empty tournament ID has no place in the cache, so nothing is stored and the size stays 1.
  await saveOwnerKey('', 'nothing');
  expect(kept.size).toBe(1);
  // The ID is decoded before the lookup, so "a%20b" finds the key saved for "a b", and the part
  // after the slash is ignored.
  expect(await keySent('/tournament/tournaments/a%20b/players?x=1')).toBe('secret');
  expect(await keySent('/tournament/mine')).toBe(null);
  // The player ID is part of the cache key, so another player on the same computer doesn't send
  // this key.
  useAuthStore.setState({ playerId: 'hollis' });
  expect(await keySent('/tournament/tournaments/a%20b')).toBe(null);

  fetched.mockClear();
  // "%E0" is an incomplete UTF-8 sequence, so decoding throws while the options are being built.
  // The request function turns that into status 0 before anything is sent.
  expect(await consoleApiRequest(SERVER_ORIGIN, 'GET', '/tournament/tournaments/%E0')).toMatchObject({
    status: 0,
  });
  expect(fetched).not.toHaveBeenCalled();

  // Without Cache Storage, saving and reading both fail silently, and the request is still sent,
  // just without the key.
  vi.stubGlobal('caches', undefined);
  useAuthStore.setState({ playerId: 'juniper' });
  await saveOwnerKey('a b', 'secret');
  expect(await keySent('/tournament/tournaments/a%20b')).toBe(null);
});

const refused = () => Response.json({ error: 'No.' }, { status: 500 });

test.each([
  [
    'an empty response',
    hubApiRequest,
    () => new Response(null, { status: 204 }),
    { ok: true, status: 204, data: null },
  ],
  ['a refusal', hubApiRequest, refused, { ok: false, status: 500, data: { error: 'No.' } }],
  ['a text file', consoleApiRequest, () => new Response('a,b'), { ok: true, status: 200, data: 'a,b' }],
])('%s is returned unchanged', async (_, ask, response, answer) => {
  fetched.mockImplementation(async () => response());
  expect(await ask(SERVER_ORIGIN, 'POST', '/x', null)).toEqual(answer);
  // Only undefined leaves out the body; null is sent as the JSON text "null".
  expect(fetched.mock.lastCall?.[1].body).toBe('null');
});

test('files are returned as an ArrayBuffer, and refusals without data', async () => {
  fetched.mockImplementation(async () => new Response('ab'));
  expect(await hubApiBinary(SERVER_ORIGIN, '/x')).toMatchObject({ ok: true, data: { byteLength: 2 } });
  fetched.mockImplementation(async () => refused());
  // The error details are dropped here, because a caller that expects an ArrayBuffer couldn't use
  // them.
  expect(await hubApiBinary(SERVER_ORIGIN, '/x')).toEqual({ ok: false, status: 500, data: null });
});
