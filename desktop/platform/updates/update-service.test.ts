/*
 * Runs the update service against a local HTTP server, with real signatures and a real versions
 * folder. Each test publishes an offer, calls `check` and compares the recorded listener events.
 * Unpacking is replaced by writing the archive's bytes to a file named `content`. Because
 * downloads continue after `check` has resolved, tests that reach one wait for its last event
 * before they look at the folder.
 */
import { createHash, generateKeyPairSync, sign } from 'node:crypto';
import { existsSync, mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { createServer, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { installedVersions } from './installed-versions';
import { createUpdateService, signedText } from './update-service';

const publisher = generateKeyPairSync('ed25519');
const stranger = generateKeyPairSync('ed25519');
/**
 * The same encoding that `UpdateSource.publicKey` requires: DER in SPKI format, as base64.
 */
const publicKey = publisher.publicKey.export({ format: 'der', type: 'spki' }).toString('base64');

function offer(
  version: string,
  { signer = publisher.privateKey, signedVersion = version, content = 'new' } = {},
) {
  // The hash is that of "new" even when other content is served. With different `content` the
  // signature thus remains valid, and only the comparison after the download fails.
  const sha512 = createHash('sha512').update('new').digest('hex');
  // The algorithm is null because Ed25519 has its hash function built in; `verify` in the service
  // is called the same way.
  const signature = sign(null, signedText(signedVersion, sha512), signer).toString('base64');
  return { feed: { version, archive: 'archive.zip', sha512, signature }, content };
}

let published: ReturnType<typeof offer>;
let server: Server;
let root: string;
const events: string[] = [];

beforeEach(async () => {
  root = mkdtempSync(join(tmpdir(), 'updates-'));
  events.length = 0;
  server = createServer((request, response) => {
    // `published` is read on each request, so a test can set it after the server has started.
    response.end(request.url === '/archive.zip' ? published.content : JSON.stringify(published.feed));
  });
  // Port 0 lets the system pick a free port, so the feed's URL can't be built before the server
  // listens.
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
});
afterEach(() => {
  vi.restoreAllMocks();
  server.close();
  rmSync(root, { recursive: true });
});

function startService({ running = '1.9.0', hasSource = true } = {}) {
  const feed = `http://127.0.0.1:${(server.address() as AddressInfo).port}/feed.json`;
  return createUpdateService(
    {
      source: hasSource ? { feed, publicKey } : null,
      running,
      versions: installedVersions(root),
      unpack: async (archive, dir) => {
        // `add` only passes the path of the temporary folder; creating it is up to `unpack`.
        mkdirSync(dir, { recursive: true });
        writeFileSync(join(dir, 'content'), archive);
      },
    },
    {
      checking: () => events.push('checking'),
      available: (version) => events.push(`available ${version}`),
      notAvailable: () => events.push('not available'),
      progress: (percent) => events.push(`progress ${percent}`),
      downloaded: (version) => events.push(`downloaded ${version}`),
      failed: (error) => events.push(`failed: ${(error as Error).message}`),
    },
  );
}

test('downloads a newer version once, and makes it available to the next start', async () => {
  published = offer('1.10.0');
  const service = startService();
  await service.check();
  await vi.waitFor(() => expect(events).toContain('downloaded 1.10.0'));
  // The three bytes normally arrive as one chunk, and 3 of 3 gives a single report of 100 percent.
  expect(events).toEqual(['checking', 'available 1.10.0', 'progress 100', 'downloaded 1.10.0']);
  expect(readFileSync(join(root, '1.10.0/content'), 'utf8')).toBe('new');

  await service.check();
  // The first four events belong to the first check. This time the version's state is "ready", so
  // it is announced without another download and there is no progress event.
  expect(events.slice(4)).toEqual(['checking', 'available 1.10.0', 'downloaded 1.10.0']);
  // A new object stands for the next start: it knows only what is on the disk.
  expect(installedVersions(root).tryNewer('1.9.0')).toBe(join(root, '1.10.0'));
});

// The last column is part of the final event. The two old versions end without an error, and the
// bad signatures and the bad version name make `check` reject. The wrong archive is noticed only
// in the background, after `check` has resolved.
test.each([
  ['an older version', () => offer('1.8.9'), 'not available'],
  ['the running version', () => offer('1.9.0'), 'not available'],
  ['a stranger’s signature', () => offer('2.0.0', { signer: stranger.privateKey }), 'not signed'],
  ['an old archive under a new version', () => offer('2.0.0', { signedVersion: '1.0.0' }), 'not signed'],
  ['another archive than was signed', () => offer('2.0.0', { content: 'forged' }), 'damaged'],
  ['a version that names another folder', () => offer('../../2.0.0'), 'not valid'],
])('installs nothing for %s', async (_, publish, outcome) => {
  published = publish();
  // A rejection is ignored here because the same error also reaches the listener, where every case
  // can be compared alike.
  await startService()
    .check()
    .catch(() => {});
  await vi.waitFor(() => expect(events.at(-1)).toContain(outcome));
  expect(existsSync(join(root, published.feed.version))).toBe(false);
});

test('rejects if the server does not answer', async () => {
  // The signal is aborted from the beginning, so `fetch` rejects at once instead of after the 15
  // seconds allowed for the feed.
  vi.spyOn(AbortSignal, 'timeout').mockImplementation(() => AbortSignal.abort());
  await expect(startService().check()).rejects.toThrow('cannot be reached');
  expect(events).toEqual(['checking', 'failed: The update server cannot be reached']);
});

test('rejects without an update address', async () => {
  await expect(startService({ hasSource: false }).check()).rejects.toThrow('no update address');
  // The missing source is noticed after `checking` has been reported, so a listener gets both
  // events.
  expect(events).toEqual(['checking', 'failed: This installation has no update address']);
});
