/*
 * Exercises authedFetch against a fake service: where the token goes, when a refusal opens a
 * prompt, when a request is aborted and how the service's time is learned. The session and the
 * terms handler are shared between the tests, so each test starts signed out, and those that count
 * prompts set a handler of their own.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { serviceNow } from '#shared/lib/now';
import { beginSession, endSession } from '../session/session';
import { fakeService, refusal } from '../testing/fake-service';
import { authedFetch } from './authed-fetch';
import { SERVER_ORIGIN } from './origin';
import { setTosRequiredHandler } from './refusals';

const CALL = `${SERVER_ORIGIN}/api/x`;
const session = { token: 't1', playerId: 'p1', remember: false };

beforeEach(endSession);

test('the token is sent to the service only', async () => {
  // Starts with the text of the service's origin but is another origin, so a prefix check without
  // the slash after it would send the token there.
  const elsewhere = `${SERVER_ORIGIN}.evil.example/api/x`;
  const requests = fakeService({ 'GET /api/x': {}, 'GET .evil.example/api/x': {} });
  const own = { headers: { authorization: 'Basic own' } };

  // While signed out, the caller's own header stays. Once a session has begun, the token replaces
  // it.
  await authedFetch(CALL, own);
  beginSession(session);
  await authedFetch(CALL, own);
  await authedFetch(elsewhere);
  expect(requests.map(({ authorization }) => authorization)).toEqual(['Basic own', 'Bearer t1', null]);
});

test('refusals open their prompt, and the caller can still read the response', async () => {
  const askForTerms = vi.fn();
  const askToVerify = vi.fn();
  setTosRequiredHandler(askForTerms);
  window.addEventListener('qlmr:email-unverified', askToVerify);

  const ask = async (response: Response) => {
    fakeService({ 'GET /api/x': response });
    return (await authedFetch(CALL)).text();
  };
  await ask(refusal(403, { code: 'OTHER' }));
  await ask(refusal(401, { code: 'TOS_REQUIRED' }));
  expect(await ask(new Response('no JSON', { status: 403 }))).toBe('no JSON');
  // None of the three may count: another code, the right code with status 401 instead of 403, and
  // a 403 whose body isn't JSON.
  expect([askForTerms, askToVerify].map((prompt) => prompt.mock.calls.length)).toEqual([0, 0]);

  // The handler returns undefined, which means no second request, so the caller gets the first
  // response. Its body is still unread because authedFetch reads a clone.
  expect(await ask(refusal(403, { code: 'TOS_REQUIRED' }))).toBe('{"code":"TOS_REQUIRED"}');
  await ask(refusal(403, { code: 'EMAIL_UNVERIFIED' }));
  expect([askForTerms, askToVerify].map((prompt) => prompt.mock.calls.length)).toEqual([1, 1]);
});

test('a request is aborted when its session ends, and opens no prompt', async () => {
  const askForTerms = vi.fn();
  setTosRequiredHandler(askForTerms);
  fakeService({
    'GET /api/x': () => {
      // Another player signs in while the request is under way.
      beginSession({ ...session, token: 't2', playerId: 'p2' });
      return refusal(403, { code: 'TOS_REQUIRED' });
    },
  });
  beginSession(session);
  await expect(authedFetch(CALL)).rejects.toThrow();
  expect(askForTerms).not.toHaveBeenCalled();
});

test('serviceNow() follows the Date header of the responses', async () => {
  vi.useFakeTimers({ now: Date.parse('2026-08-01T12:04:00Z') });
  onTestFinished(() => void vi.useRealTimers());
  const tell = async (date: string) => {
    fakeService({ 'GET /api/x': new Response('', { headers: { Date: date } }) });
    await authedFetch(CALL);
    return new Date(serviceNow()).toISOString().slice(11, 19);
  };
  expect(await tell('Sat, 01 Aug 2026 12:00:00 GMT')).toBe('12:00:00');
  // A response that took longer: its older date must not set the clock back.
  expect(await tell('Sat, 01 Aug 2026 11:59:58 GMT')).toBe('12:00:00');
  // The user corrected the device's clock.
  vi.setSystemTime('2026-08-01T12:00:01Z');
  // The device went from 12:04:00 to 12:00:01. Keeping the earlier difference of four minutes
  // would give 11:56:01.
  expect(await tell('Sat, 01 Aug 2026 12:00:01 GMT')).toBe('12:00:01');
});
