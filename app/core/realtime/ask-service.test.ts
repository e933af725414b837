/*
 * Sends messages to a socket listener run by the test and checks how `askService` reads the
 * acknowledgements.
 */
import { beforeAll, expect, test } from 'vitest';
import { number, record } from '#shared/lib/reading';
import { socketListener } from '../../../service/testing/socket-listener';
import { beginSession } from '../session/session';

const service = socketListener();
beforeAll(() => {
  document.head.innerHTML = `<meta name="server-origin" content="${service.origin()}">`;
  beginSession({ token: 'ada', playerId: 'ada', remember: false });
});

const Answer = record({ count: number });

test('an acknowledgement is validated by the schema', async () => {
  // A static import would run the module before `beforeAll` has put the listener's origin into the
  // page.
  const { askService } = await import('./ask-service');
  // Used up one per request: a valid answer, a field of the wrong type, which is read as 0, and
  // something that isn't a record, which gives null.
  const answers: unknown[] = [{ count: 3 }, { count: 'many' }, 'nonsense'];
  service.connections.on('connection', (connection) => {
    connection.on('lfg:subscribe', (_request, answer) => {
      if (answers.length > 0) answer(answers.shift());
    });
  });
  const ask = () => askService('lfg:subscribe', {}, Answer);
  expect(await ask()).toEqual({ count: 3 });
  expect(await ask()).toEqual({ count: 0 });
  expect(await ask()).toBeNull();
});
