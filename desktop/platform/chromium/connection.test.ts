/*
 * Checks that a detach message ends the child's session, whether it arrives on the browser's
 * session or on a page's.
 */
import { PassThrough } from 'node:stream';
import { expect, test } from 'vitest';
import { Connection } from './connection';

test.each([
  ['the browser', undefined],
  ['a page', 'page'],
])('a session ends when %s reports it as detached', async (_, parent) => {
  const input = new PassThrough();
  const connection = new Connection(new PassThrough(), input);
  connection.session(parent);
  const child = connection.session('child');
  const params = { sessionId: 'child' };
  // `JSON.stringify` omits an undefined `sessionId`, which addresses the browser's session.
  input.write(`${JSON.stringify({ method: 'Target.detachedFromTarget', params, sessionId: parent })}\0`);
  await child.ended;
  expect(connection.session('child')).not.toBe(child);
});
