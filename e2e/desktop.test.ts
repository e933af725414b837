/*
 * Tests the installed desktop application together with a test service that each test starts for
 * itself. The tests reach the main process through `desktopBridge`, which exists only inside the
 * page, so their calls run in `page.evaluate` and values pass in and out as its arguments and
 * results. They cover who may use the bridge, extra windows, packs, encrypted captures, the
 * broadcast window and error reports.
 */
import type { Frame } from 'playwright-core';
import { expect, test } from 'vitest';
import type { DesktopBridge } from '#shared/bridge/protocol';
import { parseContainer } from '#shared/evidence/bundle';
import { sha256Hex } from '#shared/evidence/crypto';
import { decodeFramePlaintext } from '#shared/evidence/frame-plaintext';
import { openFrame } from '#shared/evidence/seal';
import { testRecipient } from '#shared/evidence/testing/recipient';
import { zip } from '../service/content/packs/pack-archive';
import { clientErrors } from '../service/support/client-errors';
import { startTestService } from '../service/testing/visitors';
import { install } from './application';
import { follow, signIn, sizeOfPicture } from './pages';

/** Exists only in the page. */
declare const desktopBridge: DesktopBridge;

/**
 * `env` is handed to the application's start, and what `start` returns, such as `page` and
 * `browser`, is merged with the service.
 */
async function startQuillmoor(env?: Record<string, string>) {
  const service = await startTestService();
  return { service, ...(await install(service.origin).start(env)) };
}

test('the main process answers only the client page, not its frames or another page in its window', async () => {
  const { page } = await startQuillmoor();
  expect(await page.evaluate(() => desktopBridge.getAppVersion())).toMatch(/^\d/);

  await page.evaluate(() => {
    document.body.append(Object.assign(document.createElement('iframe'), { srcdoc: 'Advertisement' }));
  });
  await page.frameLocator('iframe').getByText('Advertisement').waitFor();
  // The first entry is the page's main frame, so the second is the iframe added above. Were it
  // absent, `frame &&` would give undefined and the comparison would fail.
  const [, frame] = page.frames();
  expect(frame && (await askByForgery(frame))).toBe('Forbidden sender');

  // The window stays the same and only its document changes, so the refusal must depend on the
  // page that is loaded, not on the window.
  await page.goto('data:text/html,Foreign page');
  expect(await askByForgery(page.mainFrame())).toBe('Forbidden sender');
});

/**
 * Tries to use the bridge from another document as an attacker would, by imitating the first script of the client page.
 */
function askByForgery(frame: Frame): Promise<string> {
  return frame.evaluate(
    () =>
      new Promise((resolve) => {
        // Holds exactly one request, as a line of JSON. After `collect` has handed it out, further
        // calls get a promise that never settles, so whoever collects keeps waiting instead of
        // receiving the request again.
        const letters = ['{ "call": "request", "args": ["get-app-version", []], "id": 0 }\n'];
        console.debug('window layer', {
          collect: () => letters.pop() ?? new Promise(() => {}),
          // Takes the text after `"error":"` up to the next quote, so `{"error":"Forbidden
          // sender"}` gives "Forbidden sender". An answer without an error becomes "answered",
          // which fails the test.
          receive: (_letter: number, answer: string) =>
            resolve(/(?<="error":")[^"]+/.exec(answer)?.[0] ?? 'answered'),
        });
      }),
  );
}

test('a draft opened in a second window is shown in the main window', async () => {
  const { page } = await startQuillmoor();
  await signIn(page, 'JuniperVale');
  // The wait begins before the window is opened, since the event could otherwise pass unnoticed.
  const opening = page.context().waitForEvent('page');
  await page.evaluate(() => {
    // Cuts off the current hash and adds another, so the second window loads the same client at a
    // different screen.
    window.open(`${location.href.replace(/#.*/, '')}#/encyclopedia`, '_blank', 'width=900,height=700');
  });
  const beside = await opening;
  await beside.getByRole('heading', { level: 1, name: 'CODEX' }).waitFor();
  await follow(beside, '/draft/ABCD');
  await expect.poll(() => page.url()).toContain('#/draft/ABCD');
});

test('a pack is installed from its archive, and its pictures can be loaded', async () => {
  const { page } = await startQuillmoor();
  const archive = await zip({
    'pack-manifest.json': { id: 'dice-throne', version: '1.0.0' },
    'backgrounds/table.svg': '<svg xmlns="http://www.w3.org/2000/svg" width="320" height="200" />',
  });
  // The archive enters the page as a plain array of numbers and is turned back into a buffer there
  // for the bridge.
  await page.evaluate(
    (bytes) => desktopBridge.packs.extract('dice-throne', Uint8Array.from(bytes).buffer),
    [...archive],
  );
  expect(await page.evaluate(() => desktopBridge.packs.listInstalled())).toMatchObject([
    { id: 'dice-throne', version: '1.0.0' },
  ]);
  // 320 by 200 is the size written in the SVG above, so the picture must have come from the
  // extracted archive.
  expect(await sizeOfPicture(page, 'pack-asset://dice-throne/backgrounds/table.svg')).toEqual([320, 200]);
});

test('a capture is stored, and can be decrypted from the exported bundle by its recipient', async () => {
  const gameId = '0a1b2c3d-0000-4000-8000-00000000abcd';
  const recipient = await testRecipient();
  // The application receives only the public key. The test keeps the whole recipient, which
  // `openFrame` needs for decryption.
  const { page } = await startQuillmoor({
    QUILLMOOR_EVIDENCE_KEY: Buffer.from(recipient.publicKey).toString('base64'),
  });
  const capture = await page.evaluate((id) => desktopBridge.capture.frame(id, 'start'), gameId);
  const bundle = await page.evaluate(async (id) => {
    const { bytes } = await desktopBridge.capture.bundle(id);
    return [...(bytes ?? [])];
  }, gameId);

  const container = parseContainer(Uint8Array.from(bundle));
  // A container that can't be parsed counts as having no frames, and an empty envelope is then
  // passed on.
  const [envelope] = container.ok ? container.value.frames : [];
  const frame = decodeFramePlaintext(await openFrame(recipient, envelope ?? new Uint8Array()));
  if (!frame.ok) throw new Error(frame.error);
  const { header, jpeg } = frame.value;
  expect(header).toMatchObject({ gameId, label: 'start' });
  // The hash returned at capture time must equal that of the decrypted JPEG, which shows that the
  // picture went through storage, encryption and export unchanged.
  expect(capture).toMatchObject({ ok: true, sha256: await sha256Hex(jpeg) });
});

test('the broadcast window has exactly the requested size and receives the game state', async () => {
  const { page } = await startQuillmoor();
  const opening = page.context().waitForEvent('page');
  expect(await page.evaluate(() => desktopBridge.broadcast.open(1280, 720))).toBe(true);
  const broadcast = await opening;
  await broadcast.waitForURL(/#\/broadcast$/);
  // Measures the area available to the page, so a title bar or border taken out of the requested
  // 1280 by 720 would be noticed.
  await expect.poll(() => broadcast.evaluate(() => [innerWidth, innerHeight])).toEqual([1280, 720]);

  // The listener is in place before the main page pushes a state, so the test doesn't rely on
  // earlier states being repeated.
  await broadcast.evaluate(() => {
    desktopBridge.onBroadcastState(({ currentPhase }) => document.body.append(currentPhase));
  });
  await page.evaluate(() => {
    const state = { players: [], currentPhase: 'Main Phase 2', turnNumber: 3, activePlayerIndex: 0 };
    desktopBridge.pushBroadcastState(state);
  });
  await broadcast.getByText('Main Phase 2').waitFor();
});

test('errors of the page and crashed browser processes are reported to the service', async () => {
  const { service, page, browser } = await startQuillmoor();
  const { groups } = service.use(clientErrors);
  await page.evaluate(() => {
    // Thrown from a timer, the error is uncaught in the page. Thrown directly, it would only
    // reject `page.evaluate`.
    setTimeout(() => {
      throw new RangeError('The dice fell off the table');
    });
  });
  await expect.poll(groups).toMatchObject([{ name: 'RangeError', message: 'The dice fell off the table' }]);

  // Gives the route of each crash report and `false` for other errors, so the RangeError from
  // above can't be mistaken for a crash.
  const routes = () => groups().map(({ name, route }) => name === 'ChildProcessGone' && route);
  const session = await browser.newBrowserCDPSession();
  const { processInfo } = await session.send('SystemInfo.getProcessInfo');
  process.kill(processInfo.find(({ type }) => type === 'GPU')?.id ?? 0, 'SIGKILL');
  await expect.poll(routes).toContain('GPU');
  // This ends the application itself. The reports are read from the service, which runs in the
  // test and outlives it.
  process.kill(processInfo[0]?.id ?? 0, 'SIGKILL');
  await expect.poll(routes).toContain('browser');
});
