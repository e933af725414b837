import { cpSync, mkdtempSync, writeFileSync } from 'node:fs';
import { rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { pathToFileURL } from 'node:url';
import { type Browser, chromium, type Page } from 'playwright-core';
import { afterAll, onTestFinished } from 'vitest';
import { findBrowser } from '../desktop/platform/chromium/find-browser.mjs';
import { setPageOrigin } from '../scripts/page-origin.mjs';
import type { LocalService } from '../service/service';
import { signInAs } from '../service/testing/visitors';
import { keepLastPicture } from './last-picture';
import { accountOf } from './pages';
import { patience } from './patience.mjs';

const ROOT = join(import.meta.dirname, '..');
const PAGE = join(ROOT, 'dist/page');

/** Number of cameras → browser. */
const browsers = new Map<number, Promise<Browser>>();
afterAll(async () => {
  for (const browser of browsers.values()) await (await browser).close();
});

function browserWith(cameras: number): Promise<Browser> {
  const known = browsers.get(cameras);
  if (known) return known;
  const args = [
    '--autoplay-policy=no-user-gesture-required',
    '--use-fake-ui-for-media-stream',
    `--use-fake-device-for-media-stream=device-count=${cameras},fps=5`,
  ];
  const browser = chromium.launch({ executablePath: findBrowser() ?? '', args });
  browsers.set(cameras, browser);
  return browser;
}

interface AnyService {
  origin: string;
  /** The origin that replaces external sites; "" for none. */
  standIn?: string;
}

/** Copies the built page and connects it to the service. Returns its URL. */
export function pageFor({ origin, standIn }: AnyService): string {
  const folder = mkdtempSync(join(tmpdir(), 'quillmoor-page-'));
  onTestFinished(() => rm(folder, { recursive: true }));
  cpSync(PAGE, folder, { recursive: true });
  const document = join(folder, 'index.html');
  setPageOrigin(document, origin, standIn);
  writeFileSync(join(folder, 'start.html'), '');
  return pathToFileURL(document).href;
}

interface Device {
  cameras?: number;
  /** Offset of the device's clock; negative if it is slow. */
  aheadMs?: number;
}

/** Opens an empty page in a plain browser. */
export async function openPage({ cameras = 0, aheadMs = 0 }: Device = {}): Promise<Page> {
  const browser = await browserWith(cameras);
  const context = await browser.newContext({
    viewport: { width: 1920, height: 1080 },
    reducedMotion: 'reduce',
  });
  onTestFinished(() => context.close());
  context.setDefaultTimeout(patience());
  const page = await context.newPage();
  keepLastPicture(page);
  if (aheadMs) await page.clock.install({ time: Date.now() + aheadMs });
  return page;
}

/** Opens a TV that shows its pairing code. Its time is controlled by `tv.clock`. */
export async function openTv({ origin }: LocalService): Promise<{ tv: Page; code: string }> {
  const tv = await openPage();
  // The built service expects the fonts next to it.
  await tv.route('**/node_modules/@fontsource/**', (route) =>
    route.fulfill({ path: join(ROOT, new URL(route.request().url()).pathname) }),
  );
  await tv.clock.install();
  await tv.goto(`${origin}/tv`);
  return { tv, code: await tv.getByRole('heading').innerText() };
}

/**
 * Opens the client in a plain browser, already signed in. Without the desktop there are no packs, captures or
 * broadcasts, but it starts much faster than the application.
 */
export async function openWindow(service: LocalService, username: string, device?: Device): Promise<Page> {
  const page = await openPage(device);
  const { token } = signInAs(service, username);
  const url = pageFor(service);
  // `localStorage` written while the very first document loads may be lost, so write it on an empty page first.
  await page.goto(new URL('start.html', url).href);
  await page.evaluate((token) => localStorage.setItem('vyr_authToken', token), token);
  await page.goto(url);
  await accountOf(page, username).waitFor();
  return page;
}
