/*
 * Checks what reaches the desktop bridge when something is thrown, which repeats are held back,
 * and what the player's switch changes. Both functions of the stubbed bridge reject, so a
 * rejection that isn't caught would surface in the test run.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { CrashPayload } from '#shared/bridge/protocol';
import { SERVER_ORIGIN } from '../api/origin';
import { installCrashHooks, reportCrash, setCrashReportsEnabled } from './crash-reports';

const report = vi.fn<(payload: CrashPayload) => Promise<boolean>>();
const configure = vi.fn(() => Promise.reject(new Error('Forbidden sender')));

beforeEach(() => {
  vi.useFakeTimers();
  // The module remembers its last report from one test to the next, so the clock moves on by more
  // than the two seconds in which a repeat is dropped.
  vi.advanceTimersByTime(10_000);
  report.mockReset().mockRejectedValue(new Error('Forbidden sender'));
  vi.stubGlobal('desktopBridge', { crash: { report, configure } });
  localStorage.clear();
  location.hash = '#/game/ABC?x=1';
});

const circular: { self?: object } = {};
// `JSON.stringify` throws for an object that contains itself, so its message has to be made in
// another way.
circular.self = circular;

test.each([
  ['gone', 'gone'],
  [{ code: 7 }, '{"code":7}'],
  [undefined, 'undefined'],
  [circular, '[object Object]'],
])('a thrown %j is reported as %j', (thrown, message) => {
  reportCrash(thrown);
  expect(report).toHaveBeenCalledExactlyOnceWith({
    name: 'NonError',
    message,
    stack: '',
    route: '/game/ABC',
  });
});

test('a repeated error is reported once within two seconds, compared by its untruncated text', () => {
  const long = 'x'.repeat(5000);
  const fail = (message: string) =>
    reportCrash(Object.assign(new RangeError(message), { stack: long.repeat(2) }));
  fail(long);
  fail(long);
  // The text differs only in character 5001, far behind the 2000 that are sent, and still counts
  // as another error.
  fail(`${long}y`);
  vi.advanceTimersByTime(1999);
  fail(`${long}y`);
  expect(report).toHaveBeenCalledTimes(2);
  // Now 2000 ms have passed since the last report. The repeat dropped at 1999 ms didn't start the
  // time again, or this one would be dropped too.
  vi.advanceTimersByTime(1);
  fail(`${long}y`);
  expect(report).toHaveBeenCalledTimes(3);
  expect(report.mock.lastCall?.[0]).toMatchObject({ name: 'RangeError', message: 'x'.repeat(2000) });
  expect(report.mock.lastCall?.[0].stack).toHaveLength(8000);
});

test('the hooks report uncaught errors until the player turns reports off', () => {
  installCrashHooks();
  installCrashHooks();
  window.dispatchEvent(new ErrorEvent('error', { message: 'no error object' }));
  window.dispatchEvent(Object.assign(new Event('unhandledrejection'), { reason: 'rejected' }));
  expect(report.mock.calls.map(([{ message }]) => message)).toEqual(['no error object', 'rejected']);

  setCrashReportsEnabled(false);
  // `configure` isn't reset between tests. The two installations together account for the first
  // call, the switch for the second.
  expect(configure.mock.calls).toEqual([
    [{ enabled: true, serverOrigin: SERVER_ORIGIN }],
    [{ enabled: false, serverOrigin: SERVER_ORIGIN }],
  ]);
  reportCrash(new Error('after'));
  expect(report).toHaveBeenCalledTimes(2);
});
