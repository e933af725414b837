/*
 * Checks how different kinds of failures become crash payloads and which way they are sent. The
 * first test goes all the way to a local HTTP server, while the later ones replace the reporter or
 * the platform with small fakes and compare the payloads.
 */
import { once } from 'node:events';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { text } from 'node:stream/consumers';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { HiddenError, LostProcess } from '../platform/platform';
import { createCrashReporter } from './crash-reporter';
import { reportExceptions, reportHiddenErrors, reportLostProcesses, toCrashInput } from './crash-sources';
import { sendFromOtherProcess } from './send-report';

test('an uncaught exception is reported from a new process', async () => {
  // Port 0 lets the system choose a free port, which is read from the address below.
  const service = createServer().listen(0, '127.0.0.1');
  await once(service, 'listening');
  // Waiting starts before the exception is emitted, so the request can't be missed.
  const requested = once(service, 'request');
  const { port } = service.address() as AddressInfo;
  // The reporter's default way of sending, which must stay unused because exceptions are sent from
  // another process.
  const send = vi.fn();
  const reporter = createCrashReporter({
    isEnabled: () => true,
    installId: 'id',
    origin: () => `http://127.0.0.1:${port}`,
    environment: () => ({
      appVersion: '',
      platform: '',
      osRelease: '',
      browserVersion: '',
      home: '',
      userName: '',
    }),
    send,
  });
  const stop = reportExceptions(reporter);
  // Emitting the event by hand runs the listener without ending the test process.
  process.emit('uncaughtExceptionMonitor', new TypeError('broken'));
  stop();
  // Comes after `stop`, so the count below must remain 1.
  process.emit('uncaughtExceptionMonitor', new TypeError('no longer watched'));

  const [request, response] = await requested;
  expect(JSON.parse(await text(request))).toMatchObject({
    name: 'TypeError',
    message: 'broken',
    route: 'main',
  });
  expect(reporter.sentCount()).toBe(1);
  expect(send).not.toHaveBeenCalled();
  response.end();
  service.close();
});

test('an exception that cannot be converted to text causes no second exception', () => {
  // Every access to a revoked proxy throws a TypeError, so even reading the name or message of
  // this error fails.
  const { proxy: indescribable, revoke } = Proxy.revocable(new Error(), {});
  revoke();
  const stop = reportExceptions({ report: () => true, sentCount: () => 0 });
  expect(() => process.emit('uncaughtExceptionMonitor', indescribable)).not.toThrow();
  stop();
});

test.each<[LostProcess, object]>([
  [
    { kind: 'page', type: 'renderer', reason: 'oom', exitCode: 5 },
    { name: 'RenderProcessGone', message: 'reason=oom exitCode=5', stack: '', route: 'renderer' },
  ],
  [
    { kind: 'child', type: 'GPU', reason: 'crashed', exitCode: 9 },
    { name: 'ChildProcessGone', message: 'type=GPU reason=crashed exitCode=9', stack: '', route: 'GPU' },
  ],
])('a crashed process is reported: %j', (lost, input) => {
  const report = vi.fn();
  // Calls the listener during the subscription, so the report can be checked right afterwards.
  const onProcessLost = (listener: (lost: LostProcess) => void) => {
    listener(lost);
    return () => {};
  };
  reportLostProcesses({ report, sentCount: () => 0 }, { onProcessLost });
  expect(report).toHaveBeenCalledWith(input, sendFromOtherProcess);
});

// Values that are not errors have no stack, and their text becomes the message.
test.each([
  ['text', 'text'],
  [{ code: 7 }, '{"code":7}'],
  [undefined, 'undefined'],
  [10n, '10'],
])('the thrown value %s is described as %s', (value, message) => {
  expect(toCrashInput(value, 'main')).toEqual({ name: 'NonError', message, stack: '', route: 'main' });
});

test('an error that the browser hides from the page is reported once, with its name and position', () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const report = vi.fn();
  const hidden = (text: string): HiddenError => ({
    text,
    place: 'file:///app/page/assets/lobby-1a.js:7:3',
    pageUrl: 'file:///app/page/index.html#/lobbies?code=secret',
  });
  // The second error repeats the first at the same time and is dropped. After exactly 2000 ms the
  // interval is over, so the third is reported again. The fourth has a different text and needs no
  // wait, which makes three reports from four errors.
  const onHiddenError = (listener: (error: HiddenError) => void) => {
    listener(hidden('Uncaught RangeError: The dice: gone'));
    listener(hidden('Uncaught RangeError: The dice: gone'));
    vi.advanceTimersByTime(2000);
    listener(hidden('Uncaught RangeError: The dice: gone'));
    listener(hidden('Uncaught (in promise) Out of dice: all'));
    return () => {};
  };
  reportHiddenErrors({ report, sentCount: () => 0 }, { onHiddenError });
  const stack = expect.stringContaining('\n    at file:///app/page/assets/lobby-1a.js:7:3');
  // A name is recognized only if it ends in "Error" or "Exception" before the first colon, so "Out
  // of dice: all" keeps its full text as a "NonError". The route is what follows the "#" in the
  // page's address. Its query is still there, because it is cut later, when the record is built.
  expect(report.mock.calls).toEqual([
    [{ name: 'RangeError', message: 'The dice: gone', stack, route: '/lobbies?code=secret' }],
    [{ name: 'RangeError', message: 'The dice: gone', stack, route: '/lobbies?code=secret' }],
    [{ name: 'NonError', message: 'Out of dice: all', stack, route: '/lobbies?code=secret' }],
  ]);
});
