/*
 * Starts real services on local ports and checks what concerns a service as a whole: its port and
 * data, the greeting, calls from other origins, and closing and reopening.
 */
import { expect, test } from 'vitest';
import { accounts } from './accounts/accounts';
import { startService } from './service';
import { caller, connect, next, signInAs, startTestService } from './testing/visitors';

test('a service whose port is taken uses another one, and two services share no data', async () => {
  const first = await startTestService();
  const second = await startService({ port: Number(new URL(first.origin).port), log() {} });
  expect(second.origin).toMatch(/^http:\/\/127\.0\.0\.1:\d+$/);
  expect(second.origin).not.toBe(first.origin);

  const { token } = signInAs(first, 'JuniperVale');
  // The token is valid at the first service only, so a 401 shows that sessions aren't shared.
  expect(await caller(second, token)('GET /api/auth/me')).toMatchObject({ status: 401 });
  await second.close();
});

test('the greeting lists the address of the service and the sample accounts', async () => {
  const service = await startTestService();
  const { greeting, origin, use } = service;
  expect(greeting).toContain(origin);
  // Taken from the greeting itself, so that the logins below prove the printed password right for
  // each sample account.
  const password = /password (\S+)/.exec(greeting)?.[1];
  for (const { account } of use(accounts).seeds) {
    const { username } = account;
    expect(greeting).toContain(username);
    const answer = await caller(service)('POST /api/auth/login', { username, password });
    expect(answer.status).toBe(200);
  }
});

test('a page opened from a file may call the service', async () => {
  const { origin } = await startTestService();
  // Imitates the preflight request of a browser, which sends the origin `null` for a page opened
  // from a file. Without these answers it would block the actual PATCH.
  const response = await fetch(`${origin}/api/players/1`, {
    method: 'OPTIONS',
    headers: {
      Origin: 'null',
      'Access-Control-Request-Method': 'PATCH',
      'Access-Control-Request-Headers': 'authorization,content-type',
      'Access-Control-Request-Private-Network': 'true',
    },
  });
  expect(response.ok).toBe(true);
  expect(response.headers.get('Access-Control-Allow-Origin')).toBe('*');
  expect(response.headers.get('Access-Control-Allow-Methods')).toContain('PATCH');
  expect(response.headers.get('Access-Control-Allow-Headers')).toContain('authorization');
  expect(response.headers.get('Access-Control-Allow-Private-Network')).toBe('true');
});

test('a service that was closed and reopened still has its data and sessions', async () => {
  const service = await startTestService();
  const { call, token } = signInAs(service, 'JuniperVale');
  const socket = await connect(service, token);

  // Listens before closing, as the event could otherwise pass unnoticed.
  const lost = next(socket, 'disconnect');
  await service.close();
  await lost;
  await expect(call('GET /api/auth/me')).rejects.toThrow();

  // The same socket reconnects by itself to the address it knows, so the reopened service must be
  // reachable there. The call below uses the old token again.
  const found = next(socket, 'connect');
  await service.reopen();
  await found;
  expect(await call('GET /api/auth/me')).toMatchObject({ status: 200 });
});
