/*
 * Takes one player through refusal of a wrong version, consent, a blocked withdrawal and a
 * successful one. The steps depend on their order, because each starts from the consent that the
 * previous one left.
 */
import { expect, test } from 'vitest';
import { liveGames } from '../rooms/live-games';
import { signInAs, startTestService } from '../testing/visitors';

test('players consent to the current text and can withdraw that, but not during a match', async () => {
  const service = await startTestService();
  const { call, player } = signInAs(service, 'NewtAtDawn');
  const consent = async () => (await call('GET /api/auth/me')).body.safetyCaptureConsentVersion;

  expect((await call('POST /api/me/safety-capture-consent', { version: '0' })).status).toBe(400);
  expect(await consent()).toBeNull();
  expect((await call('POST /api/me/safety-capture-consent', { version: '1' })).body).toEqual({
    safetyCaptureConsentVersion: '1',
  });

  service.use(liveGames).start(player);
  expect(await call('DELETE /api/me/safety-capture-consent')).toMatchObject({
    status: 409,
    body: { code: 'IN_MATCH' },
  });
  // The refused withdrawal must leave the stored version untouched.
  expect(await consent()).toBe('1');

  // `start` was called without details, so the match has the default room code, which `end` must
  // name.
  service.use(liveGames).end(player, 'HEARTH');
  expect((await call('DELETE /api/me/safety-capture-consent')).status).toBe(204);
  expect(await consent()).toBeNull();
});
