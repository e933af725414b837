/*
 * Holds a request open halfway through its body, withdraws the sender's rights and expects the
 * finished request to be refused. The same app then gets a complete body, a broken one and one
 * that is too large. The handler notes each body it reads, which shows at the end what got
 * through.
 */
import { expect, test } from 'vitest';
import { createHttp } from './http';

test('rights are checked only after the whole request body has arrived', async () => {
  const http = createHttp(() => {});
  let isAllowed = true;
  const done: unknown[] = [];
  http.use(async (c, next) => (isAllowed ? next() : c.text('No', 403)));
  http.post('/things', async (c) => {
    done.push(await c.req.json());
    return c.body(null, 204);
  });
  const { readable, writable } = new TransformStream<Uint8Array>();
  const sent = writable.getWriter();
  const answer = http.request('/things', { method: 'POST', body: readable, duplex: 'half' } as RequestInit);
  void sent.write(new TextEncoder().encode('{"held":'));
  // Gives the app a turn to start on the request while it is still allowed.
  await new Promise(setImmediate);
  isAllowed = false;
  void sent.write(new TextEncoder().encode('"open"}'));
  void sent.close();
  // A check made at the start would have let this through with 204.
  expect((await answer).status).toBe(403);

  isAllowed = true;
  expect((await http.request('/things', { method: 'POST', body: '{"at":"once"}' })).status).toBe(204);
  const cutOff = new ReadableStream({ start: (stream) => stream.error(new Error('Gone')) });
  const broken = { method: 'POST', body: cutOff, duplex: 'half' } as RequestInit;
  expect((await http.request('/things', broken)).status).toBeGreaterThanOrEqual(400);
  const huge = { method: 'POST', body: new Uint8Array(33 * 1024 * 1024) };
  expect((await http.request('/things', huge)).status).toBe(413);
  // Neither the refused body nor the broken or oversized one reached the handler.
  expect(done).toEqual([{ at: 'once' }]);
});
