/*
 * Runs the sign-in routes against a started test service, from the first login through lockout,
 * deletion and restoring to changed terms and the date of birth. Time passes only by advancing the
 * service's clock, so limits and deletion dates can be crossed without waiting. Each test starts
 * its own service, so the changes to the sample accounts don't carry over.
 */
import { expect, test } from 'vitest';
import { DAY_MS, MINUTE_MS } from '#shared/lib/dates';
import { clock } from '../core/clock';
import { termsVersion } from '../legal/terms-version';
import { caller, connect, next, signInAs, startTestService } from '../testing/visitors';
import { SEED_PASSWORD as password } from './seed-accounts';
import { sessions } from './sessions';

// The same account is found by its name, by the name in other case with blanks around it, and by
// its e-mail address.
test.each(['JuniperVale', ' junipervale ', 'JuniperVale@Example.com'])('%j signs in', async (username) => {
  const service = await startTestService();
  const { body } = await caller(service)('POST /api/auth/login', { username, password });
  expect(body.player).toMatchObject({ displayName: 'JuniperVale', role: 'user', tosVersion: '1.8' });
  const me = await caller(service, body.token)('GET /api/auth/me');
  expect(me.body).toMatchObject({
    id: body.player.id,
    email: 'junipervale@example.com',
    webcamEligible: true,
  });
  // Catches a password field under whatever name or depth it might slip into the answer.
  expect(JSON.stringify(me.body)).not.toContain('password');
});

test('too many wrong passwords lock sign-in for a while', async () => {
  const service = await startTestService();
  const logIn = (password: string, username = 'JuniperVale') =>
    caller(service)('POST /api/auth/login', { username, password });
  // Five rounds with two guesses each make the ten failures allowed. They add up only because name
  // and e-mail address are counted under the same player id.
  for (let attempt = 0; attempt < 5; attempt++) {
    expect((await logIn('hunter2')).status).toBe(401);
    expect((await logIn('hunter2', 'junipervale@example.com')).status).toBe(401);
  }
  // The eleventh attempt is refused even with the right password, as attempts are counted before
  // the password is checked.
  expect((await logIn(password)).status).toBe(429);

  service.use(clock).advance(15 * MINUTE_MS);
  expect((await logIn(password)).status).toBe(200);
});

test('a deleted account can be restored once, until its deletion date', async () => {
  const service = await startTestService();
  const call = caller(service);
  const logIn = () => call('POST /api/auth/login', { username: 'LastCallLou', password });

  const { body: pending } = await logIn();
  expect(pending).toMatchObject({ code: 'ACCOUNT_PENDING_DELETION', restoreToken: expect.any(String) });
  // A restore token alone must not act as a session.
  expect(pending).not.toHaveProperty('token');
  const { restoreToken } = pending;
  const restored = await call('POST /api/auth/restore-account', { restoreToken });
  expect(restored.body.player.displayName).toBe('LastCallLou');
  // Redeeming used the token up, so a second try fails although it hasn't expired.
  expect((await call('POST /api/auth/restore-account', { restoreToken })).status).toBe(400);
  expect((await logIn()).body).toHaveProperty('token');
});

test('a new password invalidates restore links issued before', async () => {
  const service = await startTestService();
  const call = caller(service);
  const { restoreToken } = (await call('POST /api/auth/login', { username: 'LastCallLou', password })).body;
  // Stands in for the password reset, which calls `closeAll` after saving; sign-in listens for
  // that and revokes its restore tokens.
  service.use(sessions).closeAll(signInAs(service, 'LastCallLou').player);
  expect((await call('POST /api/auth/restore-account', { restoreToken })).status).toBe(400);
});

test('after its deletion date an account is erased and its name is free again', async () => {
  const service = await startTestService();
  const { player, call, token } = signInAs(service, 'JuniperVale');
  const socket = await connect(service, token);
  const request = { password, confirm: 'DELETE' };
  // A valid session isn't enough to delete the account; the password is asked for again.
  expect(await call('POST /api/me/delete-account', { ...request, password: 'hunter2' })).toMatchObject({
    status: 403,
    body: { code: 'BAD_PASSWORD' },
  });
  // Start listening before the request, or the disconnect could pass unnoticed and the test would
  // hang.
  const disconnected = next(socket, 'disconnect');
  expect((await call('POST /api/me/delete-account', request)).body.ok).toBe(true);
  await disconnected;
  expect((await call('GET /api/auth/me')).status).toBe(401);

  // Moves the clock to the deletion date, after which the login gets a plain 401 instead of a
  // restore token.
  service.use(clock).advance(14 * DAY_MS);
  const logIn = { username: 'JuniperVale', password };
  expect((await caller(service)('POST /api/auth/login', logIn)).status).toBe(401);
  // Another player still finds the record under its id, but with a replacement name and no bio.
  const { body } = await signInAs(service, 'MarloTinderbox').call(`GET /api/players/${player.id}`);
  expect(body).toMatchObject({ displayName: expect.stringMatching(/^deleted_[0-9a-f]{8}$/), bio: null });
});

test('until the current terms are accepted, only calls about the own account work', async () => {
  const service = await startTestService();
  const { call } = signInAs(service, 'JuniperVale');
  service.use(termsVersion).change('1.9');

  expect(await call('GET /api/friends')).toMatchObject({ status: 403, body: { code: 'TOS_REQUIRED' } });
  // This call works and still reports the version that was accepted, not the current one.
  expect((await call('GET /api/auth/me')).body.tosVersion).toBe('1.8');
  expect((await call('POST /api/auth/accept-terms')).body).toEqual({ tosVersion: '1.9' });
  expect((await call('GET /api/friends')).status).toBe(200);
});

test('a date of birth can be set only once and decides about webcam play', async () => {
  const { call } = signInAs(await startTestService(), 'NewtAtDawn');
  const give = (birthDate: string) => call('POST /api/me/birth-date', { birthDate });
  // February has no 30th day, so the date is refused and the one chance to set it remains.
  expect((await give('2011-02-30')).body.error).toBe('Enter a valid date of birth.');
  // The average year of 365.25 days absorbs leap days, and the first ten characters of the ISO
  // text are the date.
  const sixteenYearsAgo = new Date(Date.now() - 16 * 365.25 * DAY_MS).toISOString().slice(0, 10);
  expect((await give(sixteenYearsAgo)).body).toEqual({ webcamEligible: false });
  // An adult's date comes too late: it is refused, and webcam play stays off.
  expect((await give('1980-01-01')).status).toBe(409);
  expect((await call('GET /api/auth/me')).body).toMatchObject({ birthDateSet: true, webcamEligible: false });
});
