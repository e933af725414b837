/*
 * Runs a real headless browser and checks the platform from both ends: Playwright acts inside the
 * pages, while the mocks `request` and `leave` record what reaches the main process. The page is a
 * small HTML file whose script exposes its transport as a global. The tests share one platform and
 * one main window, so their order matters: the test that crashes the browser replaces
 * `mainWindow`, `browser` and `page`, and the last test continues with that window. Between tests
 * only the mocks and the body of the page are reset.
 */
import { once } from 'node:events';
import {
  existsSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  rmSync,
  writeFileSync,
} from 'node:fs';
import { createServer, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { buffer } from 'node:stream/consumers';
import { pathToFileURL } from 'node:url';
import { type Browser, chromium, type Page } from 'playwright-core';
import { build, type Rollup } from 'vite';
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import type { PageTransport } from '../page/page-transport';
import type { DesktopWindow, Platform, PlatformOptions } from '../platform';
import { startChromiumPlatform } from './chromium-platform';

/** Defined in the page; use it only inside `page.evaluate`. */
declare const transport: PageTransport;

/**
 * Has a width of 40 pixels, by which a test can tell it from a picture that failed to load, whose
 * width is 0.
 */
const PICTURE =
  '<svg xmlns="http://www.w3.org/2000/svg" width="40" height="30"><rect width="40" height="30"/></svg>';

vi.setConfig({ testTimeout: 30_000, hookTimeout: 30_000 });

const dir = mkdtempSync(join(tmpdir(), 'window-layer-'));
const pageUrl = pathToFileURL(join(dir, 'page/index.html')).href;
const profileDir = join(dir, 'profile');
const request = vi.fn<PlatformOptions['messages']['request']>();
const leave = vi.fn<(url: string) => void>();

let site: Server;
let siteUrl: string;
let options: PlatformOptions;
let platform: Platform;
let mainWindow: DesktopWindow;
let browser: Browser;
let page: Page;

/** Bundles the page's part of the window layer, and makes its transport available to the tests. */
async function pageScript(): Promise<string> {
  const entry = join(dir, 'entry.js');
  // Quoted as JSON, so that the path stays a valid string in the generated module even if it
  // contains backslashes or quotes.
  const transport = JSON.stringify(join(import.meta.dirname, '../page/page-transport.ts'));
  writeFileSync(
    entry,
    `import { openPageTransport } from ${transport};\nwindow.transport = openPageTransport();`,
  );
  // The `iife` format gives a classic script. The browser would refuse to load a module script
  // into a page with a `file:` URL.
  const lib = { entry, formats: ['iife' as const], name: 'page' };
  const built = await build({ configFile: false, logLevel: 'warn', build: { write: false, lib } });
  // One entry in one format gives a list with a single result, and `write: false` keeps it in
  // memory.
  const [{ output }] = built as [Rollup.RollupOutput];
  return output[0].code;
}

/** Attaches Playwright to the browser. */
async function attach(): Promise<void> {
  // The browser creates this file in its profile when it accepts debugging connections, and writes
  // the port on the first line.
  const portFile = join(profileDir, 'DevToolsActivePort');
  await vi.waitUntil(() => existsSync(portFile), { timeout: 15_000 });
  const [port] = readFileSync(portFile, 'utf8').split('\n');
  browser = await chromium.connectOverCDP(`http://127.0.0.1:${port}`);
  // Takes the first page for the main window, so this must run while no other window is open.
  page = browser.contexts()[0]?.pages()[0] as Page;
}

/** With a long timeout, because other tests may keep the machine busy. */
const eventually = <T>(check: () => T | Promise<T>) => vi.waitFor(check, { timeout: 15_000 });

/** Waits for the next window, and until its page has run its scripts. */
async function nextWindow(): Promise<Page> {
  // Call this before the window is opened, and await the result afterwards. A page that has
  // already appeared is not reported again.
  const opened = await page.context().waitForEvent('page');
  await opened.waitForFunction(() => 'transport' in window);
  return opened;
}

/**
 * Resolves at the next event of this kind, so call it before the event can fire, such as directly
 * after `openWindow` or `close`.
 */
const happens = (target: DesktopWindow, event: 'ready' | 'closed') =>
  new Promise<void>((resolve) => target.on(event, resolve));

beforeAll(async () => {
  mkdirSync(join(dir, 'page'));
  writeFileSync(join(dir, 'page/page.js'), await pageScript());
  writeFileSync(
    join(dir, 'page/index.html'),
    '<!doctype html><title>Page</title><script src="page.js"></script><body>Hello',
  );
  // Lies next to the page folder, not in it, so the page must be able neither to show it nor to
  // navigate to it.
  writeFileSync(join(dir, 'secret.svg'), PICTURE);
  // This foreign page holds a link for the test to click, and a script that tries to open a window
  // without any click.
  site = createServer((_request, response) => {
    response
      .setHeader('Content-Type', 'text/html')
      .end(`<a href="https://foreign.example/" target="_blank">Out</a>
        <script>open('https://advertisement.example/')</script>`);
  }).listen(0, '127.0.0.1');
  await once(site, 'listening');
  // Port 0 lets the system choose a free port, so the address is known only once the server
  // listens.
  siteUrl = `http://127.0.0.1:${(site.address() as AddressInfo).port}/`;

  options = {
    profileDir,
    pageDir: join(dir, 'page'),
    messages: { request, message: vi.fn() },
    policy: {
      // Compares only the beginning, so the page's own URL is also allowed with a hash, such as
      // `#/broadcast`.
      mayNavigate: (url) => url.startsWith(pageUrl),
      leave,
      permissions: ['media', 'clipboard-sanitized-write'],
      mayAsk: () => true,
    },
    schemes: {
      'pack-asset': async ({ host, pathname }) =>
        host === 'pack' && pathname === '/a.svg'
          ? { status: 200, headers: { 'content-type': 'image/svg+xml' }, body: PICTURE }
          : { status: 404, headers: { 'content-type': 'text/plain' }, body: 'Not Found' },
    },
    headless: true,
    remoteDebugging: true,
  };
  platform = await startChromiumPlatform(options);
  mainWindow = await platform.openWindow({
    url: pageUrl,
    contentSize: { width: 1100, height: 700 },
    minContentSize: { width: 1024, height: 640 },
    backgroundColor: '#112233',
  });
  await happens(mainWindow, 'ready');
  await attach();
});

beforeEach(async () => {
  // This also drops the implementation that a test has set, so later requests are answered with
  // `undefined` unless a test sets its own.
  request.mockReset();
  leave.mockReset();
  // Removes the elements and frames of the previous test. The document stays loaded, so listeners
  // on `window` and subscriptions to the transport remain.
  await page.evaluate(() => document.body.replaceChildren());
});

afterAll(async () => {
  // Comes first, because the browser's profile lies in the folder that is deleted below.
  await platform.quit();
  site.close();
  rmSync(dir, { recursive: true, force: true });
});

test('values, strings and byte arrays of any size are passed to the main process and back', async () => {
  // A byte array reaches the main process as a stream, so it has to be read before it can be sent
  // back as bytes.
  request.mockImplementation(async (_channel, [bytes, ...rest]) => [await readAll(bytes), ...rest]);
  const received = await page.evaluate(async () => {
    // The values repeat every 251 bytes, so blocks of a round size begin differently: at offset
    // 65536 the value is 25, not 0. Lost or swapped blocks therefore show up in the comparison.
    const bytes = new Uint8Array(1_000_000).map((_, index) => index % 251);
    // This letter takes two bytes in UTF-8, so the text would be damaged if a part that ends
    // inside a letter were decoded by itself.
    const text = 'Ä'.repeat(1_000_000);
    const values = [undefined, '\0text', null, { list: [1, 'ä'], none: undefined }];
    const answer = await transport.request('echo', [bytes, text, ...values]);
    const [sameBytes, sameText, ...rest] = answer as [Uint8Array, string, ...unknown[]];
    // The large values are compared inside the page, so that only the result has to pass through
    // Playwright.
    return {
      isSame: sameText === text && String(sameBytes) === String(bytes),
      rest,
      hasHoles: !(0 in rest),
    };
  });
  expect(received).toEqual({
    isSame: true,
    rest: [undefined, '\0text', null, { list: [1, 'ä'], none: undefined }],
    hasHoles: false,
  });
});

/**
 * Collects a stream into one buffer. It rejects if the stream fails, on which the test with the
 * reload relies.
 */
const readAll = (bytes: unknown) => buffer(bytes as AsyncIterable<Uint8Array>);

test('calls arrive in order, and their byte arrays are transferred only when they are read', async () => {
  const calls: string[] = [];
  request.mockImplementation(async (channel, [stream]) => {
    calls.push(channel);
    // Leaves the stream unread until the second call has arrived. If unread bytes held up later
    // calls, this wait would time out and reject the first call.
    if (channel === 'large') await vi.waitUntil(() => calls.length === 2);
    return stream && String(await readAll(stream));
  });
  const answers = await page.evaluate(async () => {
    // Passes a plain `ArrayBuffer`, whereas the test above passes a `Uint8Array`.
    const { buffer } = new TextEncoder().encode('all of it');
    return Promise.all([transport.request('large', [buffer]), transport.request('small', [])]);
  });
  expect(calls).toEqual(['large', 'small']);
  expect(answers).toEqual(['all of it', undefined]);
});

test('a transfer from a page fails when the page is reloaded', async () => {
  const outcome = vi.fn();
  let read = () => {};
  request.mockImplementation(async (_channel, [stream]) => {
    // Holds the handler until the test calls `read`, so that reading begins only after the page
    // that owned the bytes is gone.
    await new Promise<void>((resolve) => {
      read = resolve;
    });
    // Records success and failure alike, so a read that succeeds would show up as a buffer where
    // an error is expected.
    await readAll(stream).then(outcome, outcome);
  });
  // With `void`, `evaluate` returns at once. Otherwise it would wait for an answer that can't come
  // before the reload.
  await page.evaluate(() => void transport.request('late', [new Uint8Array(1000)]));
  await eventually(() => expect(request).toHaveBeenCalled());
  await page.reload();
  read();
  await eventually(() => expect(outcome).toHaveBeenCalledWith(expect.any(Error)));
});

test('an error in the main process rejects the call with the same message', async () => {
  request.mockRejectedValue(new Error('Invalid pack ID'));
  // The error is caught in the page and reduced to its message, because Playwright would add its
  // own text to an error that leaves `evaluate`.
  const message = page.evaluate(() => transport.request('pack:delete', []).catch((error) => error.message));
  expect(await message).toBe('Invalid pack ID');
});

test('messages of the main process reach every subscriber in order, until it unsubscribes', async () => {
  await page.evaluate(() => {
    const heard: unknown[] = [];
    // Inside the page, `leave` is the function that ends the first subscription, not the mock of
    // the same name.
    const leave = transport.on('state', (value) => heard.push(['first', value]));
    transport.on('state', (value) => {
      heard.push(['second', value]);
      leave();
    });
    // Messages keep their order, so `heard` is complete when `done` arrives, and its entries
    // become the arguments of the request.
    transport.on('done', () => transport.request('heard', heard));
    // The link to the main process must survive this, although it was passed through the console.
    console.clear();
  });
  // The second argument has 310,000 characters. The short message that follows must not overtake
  // this one, and the subscribers simply ignore the extra value.
  mainWindow.send('state', { turn: 1 }, 'and much that nobody listens to'.repeat(10_000));
  mainWindow.send('state', { turn: 2 });
  mainWindow.send('done');
  await eventually(() => expect(request).toHaveBeenCalled());
  expect(request.mock.lastCall?.[1]).toEqual([
    ['first', { turn: 1 }],
    ['second', { turn: 1 }],
    ['second', { turn: 2 }],
  ]);
});

test('the main process gets the real URL and frame of the sender', async () => {
  await page.evaluate(async () => {
    // Changing the hash doesn't reload the page, yet the URL reported for the sender has to follow
    // it.
    location.hash = '#/lobbies';
    await transport.request('top', []);
    const frame = document.createElement('iframe');
    // The frame has no transport script, so it speaks to the window layer by hand. `collect` hands
    // out one line with a request, and after that a promise that never settles, so that nothing
    // more is sent.
    frame.srcdoc = `<script>
      const letters = ['{ "call": "request", "args": ["frame", []] }\\n'];
      console.debug('window layer', { collect: () => letters.pop() ?? new Promise(() => {}) });
    </script>`;
    document.body.append(frame);
  });
  await eventually(() => expect(request).toHaveBeenCalledTimes(2));
  expect(request.mock.calls.map(([channel, , sender]) => [channel, sender.url, sender.isTopFrame])).toEqual([
    ['top', `${pageUrl}#/lobbies`, true],
    ['frame', 'about:srcdoc', false],
  ]);
  expect(request.mock.lastCall?.[2].window).toBe(mainWindow);
});

// The last column lists the addresses that must be passed to `leave`. Attempts to open a new
// window are passed on, while attempts to navigate the page itself are dropped without a trace.
test.each([
  ['a foreign address', "location.href = 'https://foreign.example/'", []],
  ['a foreign window', "open('https://foreign.example/')", ['https://foreign.example/']],
  ['a foreign link', "link('https://foreign.example/', '_blank')", ['https://foreign.example/']],
  ['a local file', `location.href = '${pathToFileURL(join(dir, 'secret.svg')).href}'`, []],
  ['another program', "link('mailto:someone@foreign.example')", []],
  ['an empty page', "location.href = 'about:blank'", []],
])('the page stays when a script tries to open %s', async (_what, script, left) => {
  // `page.evaluate` counts as a user action. Without one, a refused window would not be passed to
  // `leave`.
  await page.evaluate(`
    var link = (href, target = '') => Object.assign(document.createElement('a'), { href, target }).click();
    ${script};`);
  // Give an unwanted window or navigation time to happen.
  await eventually(() => expect(leave.mock.calls).toEqual(left.map((url) => [url])));
  await page.evaluate(() => new Promise((resolve) => setTimeout(resolve, 100)));
  expect(browser.contexts().flatMap((context) => context.pages())).toHaveLength(1);
  expect(page.url()).toContain(pageUrl);
});

test('frames of other sites are shown, and open only links that the user clicks, in the external browser', async () => {
  await page.evaluate((src) => {
    document.body.append(Object.assign(document.createElement('iframe'), { src }));
  }, siteUrl);
  await page.frameLocator(`iframe[src="${siteUrl}"]`).getByText('Out').click();
  // Exactly one address may arrive. The site's script has also tried to open one while loading,
  // but without a click.
  await eventually(() => expect(leave.mock.calls).toEqual([['https://foreign.example/']]));
  // A refused window may exist for a moment before it is closed, so the count is checked
  // repeatedly.
  await eventually(() => expect(page.context().pages()).toHaveLength(1));
});

test('images and fetch can load our own schemes, but no local files outside the page folder', async () => {
  const secret = pathToFileURL(join(dir, 'secret.svg')).href;
  const loaded = await page.evaluate(async (secretUrl) => {
    const widthOf = async (src: string) => {
      const image = Object.assign(new Image(), { src });
      // `decode` rejects for a picture that can't be loaded. Its natural width then stays 0, which
      // is the value the test looks for.
      await image.decode().catch(() => {});
      return image.naturalWidth;
    };
    // A status of 404 is still an answer, so `fetch` resolves and both status and text can be
    // checked.
    const missing = await fetch('pack-asset://pack/b.svg');
    return {
      widths: await Promise.all(
        ['pack-asset://pack/a.svg', 'pack-asset://pack/b.svg', secretUrl].map(widthOf),
      ),
      text: await fetch('pack-asset://pack/a.svg').then((response) => response.text()),
      missing: [missing.status, await missing.text()],
    };
  }, secret);
  expect(loaded).toEqual({ widths: [40, 0, 0], text: PICTURE, missing: [404, 'Not Found'] });
});

test('permissions are granted or refused without asking the user', async () => {
  const states = await page.evaluate(() =>
    Promise.all(
      (['camera', 'geolocation', 'notifications'] as const).map(
        async (name) => (await navigator.permissions.query({ name: name as PermissionName })).state,
      ),
    ),
  );
  // The camera belongs to `media`, which the policy lists. The other two aren't listed, and must
  // be `denied` rather than `prompt`, which would mean that the user is asked.
  expect(states).toEqual(['granted', 'denied', 'denied']);
});

test('a second window has exactly the given viewport size, its title and its own page', async () => {
  const opening = nextWindow();
  const second = await platform.openWindow({
    url: `${pageUrl}#/broadcast`,
    contentSize: { width: 1280, height: 720 },
    backgroundColor: '#000000',
    title: 'Quillmoor — Broadcast',
  });
  const opened = await opening;
  const shown = () => opened.evaluate(() => ({ size: [innerWidth, innerHeight], title: document.title }));
  await eventually(async () =>
    expect(await shown()).toEqual({ size: [1280, 720], title: 'Quillmoor — Broadcast' }),
  );
  // This is larger than the screen of 1920 × 1080. The window was opened without `fitToScreen`, so
  // its size must not be limited.
  second.setContentSize({ width: 3840, height: 2160 });
  await eventually(async () => expect((await shown()).size).toEqual([3840, 2160]));

  await opened.evaluate(() => transport.request('from-second', []));
  expect(request.mock.lastCall?.[2]).toEqual({
    window: second,
    url: `${pageUrl}#/broadcast`,
    isTopFrame: true,
  });
  second.close();
  await happens(second, 'closed');
});

test('a window that the page opens on its own URL has the given size and a window name', async () => {
  const opening = nextWindow();
  await page.evaluate(() => void open('#/characters', '_blank', 'width=900,height=700'));
  const child = await opening;
  // A width of 900 is below the main window's minimum of 1024, which doesn't apply to windows that
  // the page opens. The script asked for `_blank`, which gives no name, so `beside` has to come
  // from the window layer.
  await eventually(async () =>
    expect(await child.evaluate(() => [innerWidth, innerHeight, name])).toEqual([900, 700, 'beside']),
  );
  await child.evaluate(() => transport.request('from-child', []));
  expect(request.mock.lastCall?.[2].window).not.toBe(mainWindow);
  await child.close();
});

test.each<[string, Parameters<Page['click']>[1]]>([
  ['the middle button', { button: 'middle' }],
  ['Control', { modifiers: ['Control'] }],
  ['Shift', { modifiers: ['Shift'] }],
])('a link clicked with %s opens a window that is also connected to the main process', async (_, how) => {
  await page.evaluate(() => {
    document.body.innerHTML = '<a href="#/characters">Characters</a>';
  });
  const opening = nextWindow();
  await page.click('a', how);
  const child = await opening;
  // A difference of less than 60 pixels between outer and inner height leaves no room for tabs and
  // an address bar.
  await eventually(async () =>
    expect(await child.evaluate(() => [name, outerHeight - innerHeight < 60])).toEqual(['beside', true]),
  );
  await child.evaluate(() => transport.request('from-link', []));
  expect(request.mock.lastCall?.[0]).toBe('from-link');
  await child.close();
});

test('simultaneous captures all succeed', async () => {
  const options = { quality: 60, maxWidth: 100 };
  // The captures are started together, so the later ones begin while the first is still running.
  const pictures = await Promise.all([1, 2, 3].map(() => mainWindow.capturePage(options)));
  for (const picture of pictures) expect((await picture.toJpeg(options)).length).toBeGreaterThan(0);
});

test('a captured page is scaled down, and has fewer bytes with a lower quality', async () => {
  const picture = await mainWindow.capturePage({ quality: 60, maxWidth: 550 });
  const jpeg = await picture.toJpeg({ quality: 60, maxWidth: 550 });
  // Both files are made from the same picture, so a change in the page can't influence the
  // comparison of their sizes.
  const [good, poor] = [
    await picture.toJpeg({ quality: 60, maxWidth: 500 }),
    await picture.toJpeg({ quality: 5, maxWidth: 500 }),
  ];
  // The bytes travel to the page as base64 text. The browser decodes the JPEG files there, which
  // gives their real dimensions.
  const sizes = await page.evaluate(
    (pictures) =>
      Promise.all(
        pictures.map(async (base64) => {
          const { width, height } = await createImageBitmap(
            new Blob([Uint8Array.from(atob(base64), (c) => c.charCodeAt(0))]),
          );
          return [width, height];
        }),
      ),
    [jpeg, poor].map((bytes) => Buffer.from(bytes).toString('base64')),
  );
  // The page measures 1100 × 700. A width of 550 halves it to a height of 350, and a width of 500
  // gives 500 / 1100 × 700 = 318.18, rounded to 318.
  expect(sizes).toEqual([
    [550, 350],
    [500, 318],
  ]);
  expect(poor.length).toBeLessThan(good.length);
});

test("shortcuts are reported, and of the browser's own shortcuts only the one for fullscreen works", async () => {
  const pressed = vi.fn();
  const unregister = platform.registerShortcut('F12', pressed);
  await page.evaluate(() => {
    // Reports for each key whether `preventDefault` was called before the event reached this
    // listener.
    addEventListener('keydown', ({ defaultPrevented, key }) => transport.request(key, [defaultPrevented]));
  });
  for (const key of ['Control+t', 'F12', 'F11']) await page.keyboard.press(key);
  // Three shortcuts give four events, because pressing `Control` is an event of its own.
  await eventually(() => expect(request).toHaveBeenCalledTimes(4));
  expect(request.mock.calls.map(([key, [isTaken]]) => [key, isTaken])).toEqual([
    ['Control', false],
    ['t', true],
    ['F12', true],
    ['F11', false],
  ]);
  expect(pressed).toHaveBeenCalledOnce();
  unregister();
});

test('the browser’s context menu opens only where text can be edited or copied', async () => {
  await page.evaluate(() => {
    document.body.innerHTML = '<div><input value="Ada"><input type="checkbox"><p>Hello</p></div>';
    document.body.firstElementChild?.addEventListener('contextmenu', (event) => {
      transport.request('menu', [event.defaultPrevented]);
    });
  });
  // Clicks near the top left corner, because the paragraph is as wide as the page and has no text
  // in its middle.
  const pressRight = (selector: string) =>
    page.click(selector, { button: 'right', position: { x: 8, y: 8 } });
  for (const selector of ['input', '[type="checkbox"]', 'p']) await pressRight(selector);
  // The double click selects the word under the pointer. The paragraph, which got no menu before,
  // must get one now that there is text to copy.
  await page.dblclick('p', { position: { x: 8, y: 8 } });
  await pressRight('p');
  await eventually(() => expect(request).toHaveBeenCalledTimes(4));
  expect(request.mock.calls.map(([, [isKeptAway]]) => isKeptAway)).toEqual([false, true, true, false]);
});

test('a file dropped outside of a file field is ignored', async () => {
  const openings = vi.fn();
  page.context().on('page', openings);
  await page.evaluate(() => {
    document.body.innerHTML = '<input type="file" style="position: fixed; inset: 0 auto auto 0">';
  });
  const session = await page.context().newCDPSession(page);
  const data = { items: [], files: [join(dir, 'secret.svg')], dragOperationsMask: 1 };
  // The first drop lands on the empty page at a height of 300, where a browser would normally open
  // the file. The second lands on the field in the top left corner, and shows that the simulated
  // events do arrive.
  for (const y of [300, 10]) {
    for (const type of ['dragEnter', 'dragOver', 'drop'] as const) {
      await session.send('Input.dispatchDragEvent', { type, x: 10, y, data });
    }
  }
  const taken = () => page.evaluate(() => document.querySelector('input')?.files?.length);
  await eventually(async () => expect(await taken()).toBe(1));
  expect(openings).not.toHaveBeenCalled();
});

test('a download needs a user action', async () => {
  const downloadPath = join(dir, 'downloads');
  const session = await browser.newBrowserCDPSession();
  await session.send('Browser.setDownloadBehavior', { behavior: 'allow', downloadPath, eventsEnabled: true });
  // Any state other than `inProgress` ends the wait, so a cancelled download counts as well as a
  // completed one.
  const ended = new Promise<void>((resolve) =>
    session.on('Browser.downloadProgress', ({ state }) => state !== 'inProgress' && resolve()),
  );
  const pageSession = await page.context().newCDPSession(page);
  // This script is also placed in an `onclick` attribute with double quotes below, so it may
  // contain only single quotes.
  const saveAs = (name: string) => `
    Object.assign(document.createElement('a'), { href: 'data:text/plain,Hello', download: '${name}' }).click()`;
  // Start without a user action: `page.evaluate` counts as one, and `Runtime.evaluate` doesn't.
  await page.reload();
  await pageSession.send('Runtime.evaluate', { expression: saveAs('unwanted.txt') });
  // Otherwise the click below might count as the user action for this download.
  await ended;
  // The folder may not exist as long as nothing was saved, which counts as empty here.
  await eventually(() => expect(existsSync(downloadPath) ? readdirSync(downloadPath) : []).toEqual([]));
  await page.evaluate((script) => {
    document.body.innerHTML = `<button onclick="${script}">Save</button>`;
  }, saveAs('wanted.txt'));
  await page.click('button');
  await eventually(() => expect(readdirSync(downloadPath)).toEqual(['wanted.txt']));
});

test('a window that was resized below its minimum size returns to it', async () => {
  const session = await page.context().newCDPSession(page);
  const { windowId } = await session.send('Browser.getWindowForTarget');
  // Only the width is below the minimum of 1024 × 640, so it must grow to 1024 while the height
  // stays at 900.
  await session.send('Browser.setWindowBounds', { windowId, bounds: { width: 500, height: 900 } });
  await eventually(async () =>
    expect(await page.evaluate(() => [innerWidth, innerHeight])).toEqual([1024, 900]),
  );
  // Gives the shared window its original size back for the tests that follow.
  mainWindow.setContentSize({ width: 1100, height: 700 });
});

test('the window can enter and leave fullscreen, and reports both changes', async () => {
  const changes: boolean[] = [];
  const unsubscribe = mainWindow.on('fullscreen-changed', (fullscreen) => changes.push(fullscreen));
  mainWindow.setFullscreen(true);
  // The property must have the requested value at once, whereas the event may follow later.
  expect(mainWindow.fullscreen).toBe(true);
  await eventually(() => expect(changes).toEqual([true]));
  mainWindow.setFullscreen(false);
  await eventually(() => expect(changes).toEqual([true, false]));
  unsubscribe();
});

test('a crashed page is reported and reloaded, and is connected to the main process again', async () => {
  const lost = vi.fn();
  platform.onProcessLost(lost);
  const session = await page.context().newCDPSession(page);
  // The page crashes instead of answering, so a rejection of this command is expected and ignored.
  session.send('Page.crash').catch(() => {});
  await eventually(() =>
    expect(lost).toHaveBeenCalledWith(expect.objectContaining({ kind: 'page', reason: 'crashed' })),
  );
  // Playwright can't go on using a page that has crashed. For a browser that it has only connected
  // to, `close` just disconnects, so the browser keeps running and can be attached to again.
  await browser.close();
  await attach();
  // Repeated because the call fails until the reloaded page has run its script and has a transport
  // again.
  await eventually(() => page.evaluate(() => transport.request('back', [])));
  expect(request.mock.lastCall?.[2]).toMatchObject({ window: mainWindow, isTopFrame: true });
});

test('when the browser exits all windows are closed, and the next window starts it again', async () => {
  const news: string[] = [];
  mainWindow.on('closed', () => news.push('closed'));
  platform.onProcessLost(({ kind, type }) => news.push(`lost ${kind} ${type}`));
  const allClosed = new Promise<void>((resolve) => platform.onAllWindowsClosed(resolve));
  const session = await browser.newBrowserCDPSession();
  // Started before the crash and not awaited, so that it is still pending when the browser exits.
  // It must then reject instead of waiting forever.
  const capturing = mainWindow.capturePage({ quality: 60, maxWidth: 100 });
  session.send('Browser.crash').catch(() => {});
  await expect(capturing).rejects.toThrow();
  await allClosed;
  // Sorting makes the order of the two reports irrelevant, but a missing or repeated one still
  // fails the test.
  expect(news.sort()).toEqual(['closed', 'lost child browser']);
  expect(mainWindow.destroyed).toBe(true);

  // The width of 2500 exceeds the screen. Fullscreen hides this at first, and the next test checks
  // the size that `fitToScreen` leaves.
  mainWindow = await platform.openWindow({
    url: pageUrl,
    contentSize: { width: 2500, height: 1000 },
    backgroundColor: '#000000',
    fullscreen: true,
    fitToScreen: true,
  });
  await happens(mainWindow, 'ready');
  await attach();
});

test('a window that was opened in fullscreen fits the screen after leaving fullscreen', async () => {
  // Continues with the window that the previous test opened, so this test can't run alone.
  expect(mainWindow.fullscreen).toBe(true);
  expect(await page.evaluate(() => innerHeight)).toBe(1080);
  mainWindow.setFullscreen(false);
  // The width is cut from 2500 to the 1920 of the screen. The height of 1000 fits into 1080 and is
  // kept.
  await eventually(async () =>
    expect(await page.evaluate(() => [innerWidth, innerHeight])).toEqual([1920, 1000]),
  );
});
