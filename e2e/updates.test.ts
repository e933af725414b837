/*
 * Tests how the installed application replaces itself with a newer version. A local server plays
 * the update feed and offers a copy of the current build whose version number has been raised.
 * Which key signed the offer can be changed while the application runs, so the same archive is
 * first refused and then accepted. The second test covers a start that fails for a reason outside
 * the new version.
 */
import { createHash, generateKeyPairSync, type KeyObject, sign } from 'node:crypto';
import { once } from 'node:events';
import { mkdirSync, readdirSync, readFileSync } from 'node:fs';
import { join, relative } from 'node:path';
import { pathToFileURL } from 'node:url';
import { expect, onTestFinished, test } from 'vitest';
import type { DesktopBridge } from '#shared/bridge/protocol';
import { signedText } from '../desktop/platform/updates/update-service';
import { zip } from '../service/content/packs/pack-archive';
import { createLoopbackServer } from '../service/core/loopback-server';
import { startTestService } from '../service/testing/visitors';
import { install } from './application';

/** Exists only in the page. */
declare const desktopBridge: DesktopBridge;

/**
 * High enough to count as newer than the installed build. Both tests use it, one in the archive
 * and one as a folder name.
 */
const NEXT_VERSION = '99.0.0';

test('an update with a wrong signature is refused, and a signed one runs after a restart', async () => {
  const publisher = generateKeyPairSync('ed25519');
  const stranger = generateKeyPairSync('ed25519');
  const quillmoor = install((await startTestService()).origin);
  const { feed, publish } = await startFeed(await buildNextVersion(quillmoor.buildDir));
  const { page } = await quillmoor.start({
    QUILLMOOR_UPDATE_FEED: feed,
    QUILLMOOR_UPDATE_KEY: publisher.publicKey.export({ format: 'der', type: 'spki' }).toString('base64'),
  });
  const checkForUpdates = () => page.evaluate(() => desktopBridge.updater.check());

  // The application knows the publisher's key only, so a correct signature by the stranger must
  // still be refused.
  publish(stranger.privateKey);
  const refusal = { state: 'error', message: 'The update is not signed by its publisher' };
  await expect.poll(checkForUpdates).toEqual(refusal);

  publish(publisher.privateKey);
  // Version and archive are the same as in the refused offer. The earlier refusal must not keep
  // the application from trying them again.
  await checkForUpdates();
  const restart = page.getByRole('button', { name: 'Restart now' });
  // The page closes before the click has finished.
  await restart.click().catch(() => {});
  const { page: nextPage } = await quillmoor.startedAgain();
  expect(await nextPage.evaluate(() => desktopBridge.getAppVersion())).toBe(NEXT_VERSION);
});

test('a start without a browser doesn’t mark a new version as broken', async () => {
  const { dataDir, launch } = install('http://127.0.0.1:9');
  const update = join(dataDir, 'versions', NEXT_VERSION);
  mkdirSync(update, { recursive: true });
  // `once` resolves to the arguments of the event, and the exit code is the first of them.
  const [exitCode] = await once(launch({ QUILLMOOR_BROWSER: '/missing' }), 'exit');
  expect(exitCode).toBe(1);
  // The folder was created empty, so any file in it now would be a mark left by the failed start.
  expect(readdirSync(update)).toEqual([]);
});

/** An archive of the installed build with another version number. */
function buildNextVersion(buildDir: string): Promise<Buffer> {
  const files = readdirSync(buildDir, { recursive: true, withFileTypes: true })
    .filter((entry) => entry.isFile())
    .map(({ parentPath, name }) => join(parentPath, name));
  // The main process is read as text because its version has to change. Its entry comes after the
  // spread and so replaces the unchanged file of the same name.
  const mainProcess = readFileSync(join(buildDir, 'desktop/main.js'), 'utf8');
  return zip({
    ...Object.fromEntries(files.map((file) => [relative(buildDir, file), pathToFileURL(file)])),
    'desktop/main.js': mainProcess.replace(/(?<=version: ")\d+\.\d+\.\d+(?=")/, NEXT_VERSION),
  });
}

/** Serves the archive as an update, signed with the key of the last `publish` call. */
async function startFeed(archive: Buffer) {
  // With port 0 the system picks a free one, so the address is known only after the server has
  // started.
  const { server, origin, close } = await createLoopbackServer(0);
  onTestFinished(close);
  const sha512 = createHash('sha512').update(archive).digest('hex');
  let offer = {};
  server.on('request', ({ url }, response) => {
    // Any address other than the archive's gets the current offer, which is an empty object until
    // the first `publish`.
    response.end(url === '/archive.zip' ? archive : JSON.stringify(offer));
  });
  return {
    feed: `${origin}/feed.json`,
    publish(key: KeyObject) {
      // Ed25519 does its own hashing, so `sign` takes null as the algorithm. The signed text
      // contains the version and the hash, which ties the signature to the archive's content.
      const signature = sign(null, signedText(NEXT_VERSION, sha512), key).toString('base64');
      offer = { version: NEXT_VERSION, archive: 'archive.zip', sha512, signature };
    },
  };
}
