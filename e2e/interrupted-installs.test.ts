/*
 * Kills the application at a random moment during a pack install, starts it again and checks that
 * the files on disk all belong to one version. One undisturbed install is timed first, and its
 * duration sets the range of the random moments. The rounds share a data directory, so each one
 * installs over whatever the round before left there.
 */
import { once } from 'node:events';
import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import type { DesktopBridge } from '#shared/bridge/protocol';
import { zip } from '../service/content/packs/pack-archive';
import { startTestService } from '../service/testing/visitors';
import { install } from './application';
import { patience } from './patience.mjs';
import { ROUNDS } from './rounds';

/** Exists only in the page. */
declare const desktopBridge: DesktopBridge;

const FILES = 500;

test('a pack is never a mixture of versions after the application was killed during an install', {
  timeout: ROUNDS * 5 * patience(),
}, async () => {
  const quillmoor = install((await startTestService()).origin);
  const packDir = join(quillmoor.dataDir, 'packs/mtg');
  let { page, mainProcess } = await quillmoor.start();
  const first = await packOf('0.0.0');
  const begun = performance.now();
  await extract(page, first);
  const duration = performance.now() - begun;

  for (let round = 1; round <= ROUNDS; round++) {
    // Odd rounds use SIGKILL, which a process can't catch, and even rounds SIGTERM, which it can
    // handle.
    const signal = round % 2 ? 'SIGKILL' : 'SIGTERM';
    const moment = Math.round(Math.random() * duration);
    // Listens before the signal is sent, because an exit that came earlier would be missed and the
    // wait would not end.
    const ended = once(mainProcess, 'exit');
    // Built before the install begins, so the time for zipping doesn't count towards the random
    // moment.
    const next = await packOf(`${round}.0.0`);
    extract(page, next).catch(() => {
      // The page closes before the call returns.
    });
    await wait(moment);
    mainProcess.kill(signal);
    await ended;

    ({ page, mainProcess } = await quillmoor.start());
    const what = `round ${round}, ${signal} after ${moment} of ${Math.round(duration)} ms`;
    const [pack] = await page.evaluate(() => desktopBridge.packs.listInstalled());
    const files = readdirSync(packDir).map((name) => readFileSync(join(packDir, name), 'utf8'));
    // The old and the new version are both fine, as long as the files agree with the version that
    // the application reports: 500 cards and the manifest make 501.
    expect(
      files.filter((text) => text.includes(`"version":"${pack?.version}"`)),
      what,
    ).toHaveLength(FILES + 1);
    // The check above ignores files of other versions, so the total has to be 501 as well.
    expect(files, what).toHaveLength(FILES + 1);
  }
});

/** A pack in which each file contains its version, to detect a mixture of versions. */
async function packOf(version: string): Promise<string> {
  const cards = Array.from({ length: FILES }, (_, index) => [`${index}.json`, { version }]);
  const archive = await zip({ 'pack-manifest.json': { id: 'mtg', version }, ...Object.fromEntries(cards) });
  return archive.toString('base64');
}

/**
 * The archive enters the page as base64 text. There atob gives one character for each byte, and
 * charCodeAt turns it back into a number from 0 to 255.
 */
function extract(page: Page, archive: string): Promise<unknown> {
  return page.evaluate(
    (text) =>
      desktopBridge.packs.extract(
        'mtg',
        Uint8Array.from(atob(text), (char) => char.charCodeAt(0)),
      ),
    archive,
  );
}
