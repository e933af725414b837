/*
 * Runs the application's wiring on a fake platform, with real state files in a temporary folder.
 * `start` launches it and returns the window that opened. The tests then act as the page through
 * `platform.request` and `platform.message`, or as the system through window events and signals,
 * and check what was sent, stored or closed. `beforeEach` must have set the folder and the
 * platform before `start` reads them.
 */
import { existsSync, mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { FakePlatform, type FakeWindow } from '../platform/fake';
import { installedVersions } from '../platform/updates/installed-versions';
import { startApplication } from './application';

let folder: string;
let dataDir: string;
let platform: FakePlatform;
/**
 * Set by `start`; calling it stands for the user starting the application a second time.
 */
let startAnew: () => Promise<void>;
const exit = vi.fn();
const startAgain = vi.fn();

/**
 * A `devOrigin` also makes this a development build. The last window is the main one here, because
 * starting opens no other.
 */
async function start(devOrigin: string | null = null): Promise<FakeWindow> {
  startAnew = await startApplication({
    settings: {
      version: '1.2.3',
      isDevelopment: devOrigin !== null,
      devOrigin,
      devRoute: '',
      serverOrigin: 'https://play.example',
      dataDir,
      updates: null,
      evidenceKey: null,
      browser: { disableVideoOverlays: false, remoteDebugging: false, headless: false },
    },
    startPlatform: platform.start,
    buildDir: folder,
    versions: installedVersions(join(dataDir, 'versions')),
    exit,
    startAgain,
  });
  return lastWindow();
}

function lastWindow(): FakeWindow {
  const window = platform.windows.at(-1);
  if (!window) throw new Error('No window has opened');
  return window;
}

/**
 * A timer fires only after the promise callbacks already queued, so work that a test can't await
 * has a chance to finish.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve));

beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'application-'));
  dataDir = join(folder, 'data');
  mkdirSync(dataDir);
  platform = new FakePlatform();
  vi.spyOn(console, 'log').mockImplementation(() => {});
});
afterEach(() => {
  // The application adds signal handlers to the test process itself. If they stayed, a later
  // `SIGTERM` would also quit the applications of earlier tests and call the shared `exit` more
  // than once.
  for (const event of ['uncaughtExceptionMonitor', 'SIGINT', 'SIGTERM']) process.removeAllListeners(event);
  vi.restoreAllMocks();
  // `exit` and `startAgain` are shared by all tests, so their recorded calls must be cleared for
  // `toHaveBeenCalledOnce` to hold.
  vi.clearAllMocks();
  rmSync(folder, { recursive: true });
});

// A value of the wrong type, a wrong shape and broken JSON all have to end in the defaults,
// windowed and light, instead of stopping the start.
test.each([
  ['{"fullscreen":true}', '{"theme":"dark"}', true, '#0D1424'],
  ['{"fullscreen":"yes"}', '{"theme":"blue"}', false, '#F5F7FB'],
  ['[true]', 'not JSON', false, '#F5F7FB'],
])(
  'opens the main window with its stored state: %s, %s',
  async (windowState, themeState, fullscreen, background) => {
    writeFileSync(join(dataDir, 'window-state.json'), windowState);
    writeFileSync(join(dataDir, 'theme-state.json'), themeState);
    const window = await start();
    expect(window.fullscreen).toBe(fullscreen);
    expect(window.backgroundColor).toBe(background);
  },
);

test('stores fullscreen and theme for the next start', async () => {
  const window = await start();
  // The string `'true'` is not a boolean, so the request is refused and no state file appears.
  expect(await platform.request('window:set-fullscreen', ['true'])).toBe(false);
  expect(existsSync(join(dataDir, 'window-state.json'))).toBe(false);

  expect(await platform.request('window:set-fullscreen', [true])).toBe(true);
  expect(await platform.request('theme:set', ['dark'])).toBe(true);
  expect(await platform.request('theme:set', ['blue'])).toBe(false);
  await settle();
  // The exact list also shows that the theme change sends nothing to the page.
  expect(window.sent).toEqual([{ channel: 'window:fullscreen-changed', values: [true] }]);
  expect(window.backgroundColor).toBe('#0D1424');
  expect(readFileSync(join(dataDir, 'window-state.json'), 'utf8')).toBe('{"fullscreen":true}');
  expect(readFileSync(join(dataDir, 'theme-state.json'), 'utf8')).toBe('{"theme":"dark"}');
});

test('answers only the client page, and captures and crash reports only in the main window', async () => {
  const main = await start();
  await platform.request('broadcast:open');
  const broadcast = lastWindow();
  const refusal = 'Forbidden sender';

  expect(await platform.request('get-app-version', [], { window: broadcast })).toBe('1.2.3');
  await expect(platform.request('get-app-version', [], { isTopFrame: false })).rejects.toThrow(refusal);
  // This page lies in the same folder as the client page, so sharing the folder or the `file:`
  // scheme is not enough.
  const foreign = { url: pathToFileURL(join(folder, 'page/other.html')).href };
  await expect(platform.request('get-app-version', [], foreign)).rejects.toThrow(refusal);

  expect(await platform.request('capture:stats', [], { window: main })).toEqual({ games: 0, bytes: 0 });
  // The last channel has no handler. It must still be refused as forbidden, so that a channel is
  // closed to the broadcast window unless it is opened to it.
  for (const channel of ['capture:stats', 'crash:report', 'pack:of-the-next-version']) {
    await expect(platform.request(channel, [{}], { window: broadcast })).rejects.toThrow(refusal);
  }
});

test('the broadcast window shows the game state pushed by the main window, and ignores other senders', async () => {
  const main = await start();
  await platform.request('broadcast:open', [1280, 720]);
  const broadcast = lastWindow();
  expect(broadcast.contentSize).toEqual({ width: 1280, height: 720 });

  const state = { players: [], currentPhase: 'UPKEEP', turnNumber: 1, activePlayerIndex: 0 };
  // Only this message may arrive. The next one comes from the broadcast window itself, and the
  // third has a `turnNumber` that is not a number.
  platform.message('broadcast:push-state', [state]);
  platform.message('broadcast:push-state', [{ ...state, turnNumber: 2 }], { window: broadcast });
  platform.message('broadcast:push-state', [{ ...state, turnNumber: 'three' }]);
  await settle();
  expect(broadcast.sent).toEqual([{ channel: 'broadcast:state', values: [state] }]);

  broadcast.close();
  await settle();
  expect(main.sent).toEqual([{ channel: 'broadcast:closed', values: [] }]);
  expect(await platform.request('broadcast:is-open')).toBe(false);
});

test('opens only one broadcast window, and refuses invalid sizes', async () => {
  await start();
  // In turn: a missing height, a width that is too small, a height one above the 4320 accepted
  // below, and a fraction.
  for (const size of [[1280], [319, 720], [1280, 4321], [1280.5, 720]]) {
    expect(await platform.request('broadcast:open', size)).toBe(false);
  }
  expect(platform.windows).toHaveLength(1);

  await Promise.all([platform.request('broadcast:open'), platform.request('broadcast:open')]);
  // With a window already open the answer is true even for a size that is too small, and that size
  // is not applied.
  expect(await platform.request('broadcast:open', [100, 100])).toBe(true);
  expect(platform.windows).toHaveLength(2);
  await platform.request('broadcast:resize', [100, 100]);
  // The refused resize leaves the size that the window got when it was opened without one.
  expect(lastWindow().contentSize).toEqual({ width: 1920, height: 1080 });
  await platform.request('broadcast:resize', [7680, 4320]);
  expect(lastWindow().contentSize).toEqual({ width: 7680, height: 4320 });
});

test('handles simultaneous calls for the broadcast window in their order', async () => {
  await start();
  // All seven requests are sent before the first is answered. Each `is-open` must therefore
  // reflect the calls before it: false after the `close`, true after the second `open`.
  const asked = ['open', 'close', 'is-open', 'open', 'is-open', 'close', 'open'];
  const answers = await Promise.all(asked.map((what) => platform.request(`broadcast:${what}`)));
  expect(answers).toEqual([true, undefined, false, true, true, undefined, true]);
  expect(lastWindow().destroyed).toBe(false);
});

test('a new broadcast window is not reported as closed when the old one finishes closing', async () => {
  const main = await start();
  await platform.request('broadcast:open');
  const old = lastWindow();
  await platform.request('broadcast:close');
  await platform.request('broadcast:open');
  const notices = main.sent.length;
  // Emits the old window's event late, when the new window has already taken its place. Only the
  // current window's closing may be reported.
  old.emit('closed');
  expect(await platform.request('broadcast:is-open')).toBe(true);
  expect(main.sent).toHaveLength(notices);
});

test('a second start brings the main window to the front, if there is one', async () => {
  const main = await start();
  main.minimize();
  await startAnew();
  expect(main.state).toBe('normal');

  // The broadcast window keeps the application from being windowless, so starting again passes no
  // way to create a window, and the count stays at 2.
  await platform.request('broadcast:open');
  main.close();
  await startAnew();
  expect(platform.windows).toHaveLength(2);
});

test('window controls affect the main window, whichever window calls them', async () => {
  const main = await start();
  await platform.request('broadcast:open');
  const broadcast = lastWindow();
  await platform.request('window:minimize', [], { window: broadcast });
  expect([main.state, broadcast.state]).toEqual(['minimized', 'normal']);
  await platform.request('window:close', [], { window: broadcast });
  expect([main.destroyed, broadcast.destroyed]).toEqual([true, false]);
  // The main window is gone by now; the request only has to resolve without an error.
  await platform.request('window:maximize', [], { window: broadcast });
});

test("on macOS the result of the system's permission question is returned", async () => {
  const main = await start();
  // The fake system refuses throughout, yet the camera is granted until the platform reads as
  // `darwin`, because the system is asked only there.
  main.mayUseMedia = false;
  const ask = (kind: string) => platform.request('media:request-access', [kind]);
  expect([await ask('camera'), await ask('screen')]).toEqual([true, false]);
  vi.spyOn(process, 'platform', 'get').mockReturnValue('darwin');
  expect(await ask('camera')).toBe(false);
});

test("opens only web addresses in the user's browser", async () => {
  await start();
  const { policy } = platform.options;
  // Each address is tried both by leaving the page and by a request, so the one web address is
  // opened twice and the others not at all.
  for (const url of ['https://example.org/', 'mailto:a@example.org', 'file:///etc/passwd']) {
    expect(policy.mayNavigate(url)).toBe(false);
    policy.leave(url);
    await platform.request('shell:open-external', [url]);
  }
  expect(platform.openedOutside).toEqual(['https://example.org/', 'https://example.org/']);
});

test("limits how many addresses are opened in the user's browser within a short time", async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {});
  await start();
  for (let page = 0; page < 100; page++) {
    platform.options.policy.leave(`https://example.org/${page}`);
    await platform.request('shell:open-external', [`https://example.com/${page}`]);
  }
  // 200 addresses are asked for, half of them by each route. Both routes share one limit; separate
  // ones would let more than 20 through.
  expect(platform.openedOutside).toHaveLength(20);
});

test('grants permissions to the client page, but not to other local files', async () => {
  const main = await start();
  const { policy } = platform.options;
  expect(policy.mayAsk(main.options.url)).toBe(true);
  expect(policy.mayAsk('file:///tmp/other.html')).toBe(false);
  expect(policy.mayAsk('https://example.org/')).toBe(false);
});

test('starts the updater when the window has painted, and marks the running version as working', async () => {
  // The version folder must match the `1.2.3` that `start` passes, because the running version's
  // `trials` file is the one removed.
  const trials = join(dataDir, 'versions/1.2.3/trials');
  mkdirSync(dirname(trials), { recursive: true });
  writeFileSync(trials, '.');
  const main = await start();
  // The updater's handlers are registered only on `ready`, so before it the channel is allowed but
  // unanswered.
  await expect(platform.request('updater:status')).rejects.toThrow('No handler for');
  main.emit('ready');
  expect(await platform.request('updater:status')).toBeNull();
  expect(existsSync(trials)).toBe(false);
});

test('a development build opens the developer tools, and has no updater', async () => {
  const main = await start('http://localhost:5173');
  // Creating the window toggles the tools once, which opens them; F12 toggles the same window
  // again and closes them.
  expect(main.devToolsOpen).toBe(true);
  platform.press('F12');
  expect(main.devToolsOpen).toBe(false);
  main.emit('ready');
  await expect(platform.request('updater:status')).rejects.toThrow('No handler for');
});

test('quits when the last window is closed, except on macOS', async () => {
  const system = vi.spyOn(process, 'platform', 'get').mockReturnValue('darwin');
  const main = await start();
  main.close();
  await settle();
  expect(exit).not.toHaveBeenCalled();

  await startAnew();
  // Captures are answered only for the main window, so an answer shows that the reopened window
  // has become the main one.
  expect(await platform.request('capture:stats')).toBeTruthy();
  system.mockReturnValue('linux');
  await platform.request('window:close');
  await settle();
  expect(platform.hasQuit).toBe(true);
  expect(exit).toHaveBeenCalledOnce();
});

test.each([
  ['its page', () => platform.request('window:close')],
  ['the system', async () => process.emit('SIGTERM')],
])('when %s asks to quit, informs the page and ends the browser', async (_, askToQuit) => {
  // On macOS, closing the last window doesn't quit by itself, so here quitting must come from the
  // request or the signal.
  vi.spyOn(process, 'platform', 'get').mockReturnValue('darwin');
  const main = await start();
  await askToQuit();
  await settle();
  expect(main.sent).toEqual([{ channel: 'app:before-quit', values: [] }]);
  expect(platform.hasQuit).toBe(true);
  // Quitting may be triggered again while it is under way, but `exit` must run just once.
  expect(exit).toHaveBeenCalledOnce();
});
