import { Hono } from 'hono';
import { expect, test } from 'vitest';
import { REQUEST_KEY_HEADER } from '#shared/api/request-key';
import { makeOnce } from './make-once';

/** A service that makes things as soon as it is told to, each with the next number, and answers with its status. */
function openShelf(...statuses: (201 | 200 | 409)[]) {
  const http = new Hono();
  let isOpen = () => {};
  const opened = new Promise<void>((resolve) => {
    isOpen = resolve;
  });
  let count = 0;
  http.use(makeOnce());
  http.post('/things', async (c) => {
    const number = ++count;
    await opened;
    return c.json(number, statuses[number - 1] ?? 201);
  });
  async function post(key?: string, sender = 'Bearer juniper') {
    const headers = { Authorization: sender, ...(key && { [REQUEST_KEY_HEADER]: key }) };
    return (await http.request('/things', { method: 'POST', headers })).json();
  }
  return { post, open: () => isOpen() };
}

test('what was made by a key is answered again, also to who asks while it is being made', async () => {
  const { post, open } = openShelf();
  const first = [post('a'), post('a')];
  open();
  expect(await Promise.all(first)).toEqual([1, 1]);
  expect([await post('a'), await post('b'), await post('a')]).toEqual([1, 2, 1]);
  // Neither somebody else nor who tells no key gets it.
  expect([await post('a', 'Bearer newt'), await post(), await post()]).toEqual([3, 4, 5]);
});

test('what made nothing is tried anew, by one at a time', async () => {
  const { post, open } = openShelf(409, 200);
  const all = [post('a'), post('a'), post('a'), post('a')];
  open();
  expect(await Promise.all(all)).toEqual([1, 2, 3, 3]);
});
