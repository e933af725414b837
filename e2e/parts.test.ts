/*
 * Checks the built client: the size of its first script, the page modules it installs, and how it
 * loads further scripts and styles on demand. Several tests alter the built files, and they do so
 * before the page loads them. Errors in the page are followed to the service, whose `clientErrors`
 * are polled because reports arrive some time after the failure.
 */
import { appendFileSync, readdirSync, readFileSync, renameSync, statSync, writeFileSync } from 'node:fs';
import { basename, join } from 'node:path';
import { fileURLToPath, pathToFileURL } from 'node:url';
import { expect, test } from 'vitest';
import { clientErrors } from '../service/support/client-errors';
import { startTestService } from '../service/testing/visitors';
import { install } from './application';
import { accountOf, fillInSignIn, follow, pressSignIn } from './pages';
import { openPage, openWindow, pageFor } from './windows';

/**
 * In bytes. Each start waits for this script, so everything that the sign-in page doesn't need must be loaded by
 * `import()`.
 */
const FIRST_SCRIPT_MAX = 370_000;

test('the first script does not grow with the screens', () => {
  const { first } = scriptsOf(join(import.meta.dirname, '../dist/page'));
  expect(first).toHaveLength(1);
  expect(statSync(first[0] ?? '').size).toBeLessThan(FIRST_SCRIPT_MAX);
});

test('all page modules are installed in order once the page has loaded', async () => {
  const page = await openPage();
  // Registered before `goto`, so the listener is in place when the page loads. The copy fixes the
  // names present at that moment: a module added to `QLMR` later would be missing from `found`.
  await page.addInitScript('addEventListener("load", () => { found = { ...QLMR } })');
  await page.goto(pathToFileURL(join(import.meta.dirname, '../dist/page/index.html')).href);
  const namesIn = (name: string) => page.evaluate(`Object.keys(${name}).join(' ')`);
  // `Object.keys` returns such names in the order they were added, so this also checks the order
  // of installation.
  expect(await namesIn('found')).toBe(
    'signup shopPage storeHub storeHubPages bracketRender tournamentConsole organizerHub shopFields imageCropper storeDisplays storeHubFonts houseAdmin',
  );
  expect(await namesIn('found.storeHubPages')).toBe(
    'overview tournaments events calendar screens media announcements posts profile staff billing',
  );
});

test('a script that is requested twice while loading runs once', async () => {
  const document = new URL(pageFor({ origin: 'http://127.0.0.1' }));
  writeFileSync(new URL('assets/dice.js', document), 'quillmoorPart("dice.js", [], () => {})');
  const [start = ''] = scriptsOf(fileURLToPath(new URL('.', document))).first;
  const page = await openPage();
  await page.goto(document.href);
  // The function runs in the browser and can't see the variables of the test, so the script's name
  // is passed as an argument.
  const isOne = await page.evaluate(async (start) => {
    const asked: unknown[] = [];
    // Both requests are made in one expression, so the second comes while the first is still
    // loading.
    quillmoorPart(start, [], (require) => asked.push(require('dice.js'), require('dice.js')));
    const [one, other] = await Promise.all(asked);
    return one === other;
  }, basename(start));
  expect(isOne).toBe(true);
});

test('a missing script shows an error, is reported to the service, and can be loaded again later', async () => {
  const service = await startTestService();
  const quillmoor = install(service.origin);
  // Must happen before the start. The first script stays in place, so signing in is still possible
  // and the failure comes with the screen after it.
  const putBack = takeParts(join(quillmoor.buildDir, 'page'));
  const { page } = await quillmoor.start();
  await fillInSignIn(page, 'JuniperVale');
  await pressSignIn(page);
  const failure = page.getByRole('alert');
  await failure.getByText("couldn't be loaded").waitFor();
  const { groups } = service.use(clientErrors);
  await expect
    .poll(() => groups()[0])
    .toMatchObject({ message: expect.stringMatching(/page.*: [\w-]+\.js$/) });

  // The page isn't reloaded, so the button has to request the script anew instead of keeping the
  // failed attempt.
  putBack();
  await failure.getByRole('button', { name: 'Try again' }).click();
  await accountOf(page, 'JuniperVale').waitFor();
  await page.getByRole('main').getByRole('heading', { level: 1 }).waitFor();
});

test('a screen has all its styles, including those shared with other screens', async () => {
  const page = await openWindow(await startTestService(), 'JuniperVale');
  await follow(page, '/organizer');
  // After a reload, the styles of the previously opened screen are gone.
  await page.reload();
  const row = page.locator('.qlmr-oh .qlmr-listrow').first();
  await row.waitFor();
  // The computed value shows that the style sheet is really applied, which the class name alone
  // wouldn't.
  expect(await row.evaluate((element) => getComputedStyle(element).display)).toBe('flex');
});

test('uncaught errors of the page’s scripts are reported to the service with their location', async () => {
  const service = await startTestService();
  const quillmoor = install(service.origin);
  const [script = ''] = scriptsOf(join(quillmoor.buildDir, 'page')).first;
  // The rejection is scheduled before the throw, since nothing after a throw would run. Its 300 ms
  // delay puts it after the `RangeError`, and the expectation below depends on that order.
  const rejectLater = 'setTimeout(() => Promise.reject(new TypeError("Nobody picked them up")), 300)';
  const fail = `${rejectLater}; throw new RangeError("The dice fell off the table")`;
  // The leading semicolon separates this from the script's last statement. The timeout lets the
  // script finish first, so the error doesn't interrupt its start.
  appendFileSync(script, `;setTimeout(() => { ${fail} });`);
  await quillmoor.start();
  // The stack has to end with the file, line and column in the first script.
  const stack = expect.stringMatching(/assets\/index-[\w-]+\.js:\d+:\d+$/);
  await expect.poll(service.use(clientErrors).groups).toMatchObject([
    { name: 'RangeError', message: 'The dice fell off the table', stack },
    { name: 'TypeError', message: 'Nobody picked them up', stack },
  ]);
});

/** `first`: scripts referenced by index.html; `parts`: scripts loaded on demand. */
function scriptsOf(pageDir: string) {
  const html = readFileSync(join(pageDir, 'index.html'), 'utf8');
  const assets = join(pageDir, 'assets');
  const scripts = readdirSync(assets).filter((file) => file.endsWith('.js'));
  // A script counts as first if its file name occurs anywhere in the HTML. Each script therefore
  // lands in exactly one of the two lists.
  const within = (isFirst: boolean) =>
    scripts.filter((file) => html.includes(file) === isFirst).map((file) => join(assets, file));
  return { first: within(true), parts: within(false) };
}

/** Hides the scripts that are loaded on demand. Returns the function that restores them. */
function takeParts(pageDir: string): () => void {
  // The list is read once, before the renaming, because `scriptsOf` wouldn't find files that no
  // longer end in `.js`. Restoring uses the same list: `a.js` becomes `a.js.away` and then `a.js`
  // again.
  const { parts } = scriptsOf(pageDir);
  const move = (from: string, to: string) => {
    for (const part of parts) renameSync(part + from, part + to);
  };
  move('', '.away');
  return () => move('.away', '');
}
