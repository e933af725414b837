/*
 * Runs the crash handlers on top of the real reporter and settings file, with only the network
 * replaced by a mock. Payloads and settings go in as the page would send them. The tests then look
 * at the returned booleans, the requests that reached the mock and the file in a temporary folder.
 */
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { crashHandlers } from './crash-handlers';
import { startCrashReporting } from './crash-reporting';

const INSTALL_ID = '0B7C9A52-53E6-4D5B-9F0A-1C2D3E4F5A6B';

let dataDir: string;
const server = vi.fn<typeof fetch>();
beforeEach(() => {
  dataDir = mkdtempSync(join(tmpdir(), 'crashes-'));
  // Each request fails, which shows that the result of a report doesn't depend on the answer of
  // the service.
  server.mockReset().mockRejectedValue(new Error('offline'));
});
afterEach(() => rmSync(dataDir, { recursive: true }));

const configFile = () => join(dataDir, 'crash-reporter.json');
const storedConfig = () => JSON.parse(readFileSync(configFile(), 'utf8'));

/**
 * Acts as one start of the application. A second call in the same test reads the settings file
 * again, like a restart, and begins with a new count of sent reports.
 */
function start({ isDevelopment = false } = {}) {
  const options = {
    dataDir,
    isDevelopment,
    serverOrigin: 'https://play.test',
    version: '1.0.0',
    fetch: server,
  };
  return crashHandlers(startCrashReporting({ ...options, browserVersion: () => '140.0' }));
}

const sentTo = () => server.mock.calls.map(([url]) => url);

test('at most ten reports are sent, without waiting for the answers', () => {
  const crashes = start();
  // One more than the limit of ten, so the last report is refused.
  const answers = Array.from({ length: 11 }, () => crashes['crash:report']({ message: 'broken' }));
  expect(answers).toEqual([...Array(10).fill(true), false]);
  expect(sentTo()).toEqual(Array(10).fill('https://play.test/api/client-errors'));
  const request = server.mock.calls[0]?.[1];
  expect(request).toMatchObject({ method: 'POST', credentials: 'omit' });
  // The payload had only a message. The other fields became "", and the empty name was then
  // replaced by "Error".
  expect(JSON.parse(String(request?.body))).toMatchObject({
    installId: storedConfig().installId,
    name: 'Error',
    message: 'broken',
    stack: '',
    route: '',
    electronVersion: '140.0',
  });
});

// Defaults apply to missing fields only, so a name of null is refused. The stack is one character
// over the limit of 20,000.
test.each([null, [], 'broken', { stack: 'x'.repeat(20_001) }, { name: null }, { message: 'Script error.' }])(
  'the payload %j is refused',
  (payload) => {
    expect(start()['crash:report'](payload)).toBe(false);
    expect(server).not.toHaveBeenCalled();
  },
);

describe('settings', () => {
  test('nothing is sent after the user has turned reports off, also after a restart', () => {
    // Without `enabled` in the file, reports count as turned on.
    writeFileSync(configFile(), JSON.stringify({ installId: INSTALL_ID }));
    const crashes = start();
    expect(crashes['crash:configure']({ enabled: false })).toBe(true);
    // An empty object is a valid payload, so the refusal comes from the setting alone.
    expect(crashes['crash:report']({})).toBe(false);
    expect(start()['crash:report']({})).toBe(false);
    expect(storedConfig()).toEqual({ installId: INSTALL_ID, enabled: false });
    crashes['crash:configure']({ enabled: true });
    expect(crashes['crash:report']({})).toBe(true);
  });

  // The last text is valid JSON, but its id is not a UUID. The whole file is then discarded,
  // including its `enabled: false`.
  test.each(['{', '[]', '{"installId": "me", "enabled": false}'])(
    'the invalid settings file %s is replaced',
    (text) => {
      writeFileSync(configFile(), text);
      start();
      expect(storedConfig()).toEqual({ installId: expect.stringMatching(/^[0-9a-f-]{36}$/), enabled: true });
    },
  );

  // The last origin has 8 + 200 + 5 = 213 characters, more than the 200 allowed. One bad field
  // refuses the whole object, so `enabled: false` isn't applied either.
  test.each([
    null,
    { enabled: 'yes' },
    { enabled: false, serverOrigin: 'ftp://files.test' },
    { enabled: false, serverOrigin: `https://${'a'.repeat(200)}.test` },
  ])('%j is refused and changes nothing', (settings) => {
    expect(start()['crash:configure'](settings)).toBe(false);
    expect(storedConfig().enabled).toBe(true);
  });

  test.each([
    ['a released build', false, 'https://play.test'],
    ['a development build', true, 'http://first.test'],
  ])('%s sends its reports to the intended origin', (_, isDevelopment, origin) => {
    const crashes = start({ isDevelopment });
    for (const serverOrigin of [null, 'https://play.test/', 'http://first.test/path', 'http://second.test']) {
      expect(crashes['crash:configure']({ enabled: true, serverOrigin })).toBe(true);
    }
    crashes['crash:report']({});
    expect(sentTo()).toEqual([`${origin}/api/client-errors`]);
  });
});
