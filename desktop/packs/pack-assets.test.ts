/*
 * Runs the pack-asset handler against real files in a temporary folder, with the service replaced
 * by a mock. Before each test the files are written and the mock is set to reject, so a test that
 * expects an answer from the service has to give the mock one first. `load` builds a handler for
 * each request and turns the body into text for comparison.
 */
import { mkdirSync, mkdtempSync, rmSync, truncateSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { dirname, join } from 'node:path';
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { packAssetHandler } from './pack-assets';

/**
 * Paths are relative to `dataDir`. `secret.json` lies beside the packs folder, exactly where
 * `..%2f..%2fsecret.json` would lead from `packs/mtg`.
 */
const FILES = {
  'packs/dice-throne/images/monk/portrait.jpg': 'monk',
  'packs/dice-throne/images/monk/cards/strike.png': 'publisher artwork',
  'packs/dice-throne/images/shared/card_back.png': 'publisher artwork',
  'packs/dice-throne/backgrounds/table.webp': 'table',
  'packs/dice-throne/rulebook/page-1.png': 'rulebook',
  'packs/dice-throne/characters.json': '[]',
  'packs/mtg/rules.json': '{}',
  'packs/mtg/images/old.png': 'stale',
  'secret.json': 'secret',
};

let dataDir: string;
beforeEach(() => {
  dataDir = mkdtempSync(join(tmpdir(), 'pack-assets-'));
  writeFiles(FILES);
});
afterEach(() => {
  vi.restoreAllMocks();
  rmSync(dataDir, { recursive: true });
});

function writeFiles(files: Record<string, string>) {
  for (const [name, content] of Object.entries(files)) {
    mkdirSync(dirname(join(dataDir, name)), { recursive: true });
    writeFileSync(join(dataDir, name), content);
  }
}

const server = vi.fn<typeof fetch>();
// Vitest runs a function returned from `beforeEach` as cleanup, and the mock is itself a function,
// so `void` discards it.
beforeEach(() => void server.mockReset().mockRejectedValue(new Error('offline')));

async function load(address: string, { isDevelopment = false } = {}) {
  const options = { dataDir, serverOrigin: 'https://play.test', isDevelopment, fetch: server };
  const answer = await packAssetHandler(options)(new URL(`pack-asset://${address}`));
  return { ...answer, body: Buffer.from(answer.body).toString() };
}

// The second row asks for a PNG while only `portrait.jpg` exists. The content type follows the
// file that was found, not the address.
test.each([
  ['dice-throne/images/monk/portrait.jpg', 'monk', 'image/jpeg'],
  ['dice-throne/images/monk/portrait.png', 'monk', 'image/jpeg'],
  ['dice-throne/backgrounds/table.webp', 'table', 'image/webp'],
  ['mtg/rules.json', '{}', 'application/json'],
])('%s is served from the installed pack', async (address, body, contentType) => {
  expect(await load(address)).toEqual({ status: 200, headers: { 'content-type': contentType }, body });
  expect(server).not.toHaveBeenCalled();
});

// Denied, malformed and missing addresses must look alike. `%2f` survives URL parsing, so those
// `..` segments only appear once the handler decodes the path; `%E0%A4` is incomplete UTF-8 and
// can't be decoded at all.
test.each([
  'dice-throne/images/monk/cards/strike.png',
  'dice-throne/images/shared/card_back.png',
  'dice-throne/images/monk',
  'dice-throne/rulebook/page-1.png',
  'dice-throne/characters.json',
  'mtg/images/old.png',
  'mtg/x/%2e%2e%2fIMAGES%2fold.png',
  'mtg/..%2f..%2fsecret.json',
  'mtg/%E0%A4',
  'mtg/%00',
  'mtg/missing.json',
  'mtg/',
  'no.pack/rules.json',
])('%s is answered with 404, without asking the service', async (address) => {
  expect(await load(address)).toMatchObject({ status: 404, body: 'Not Found' });
  expect(server).not.toHaveBeenCalled();
});

describe('a hero image that is missing in the pack', () => {
  const address = 'dice-throne/images/shadow%20thief/silhouette/small.svg';

  test('is loaded from the service', async () => {
    // `content-encoding` is sent but not expected back, because the body is already decoded. The
    // status 203 is passed on unchanged.
    const headers = { 'cache-control': 'max-age=60', 'content-type': 'image/svg+xml' };
    server.mockResolvedValue(
      new Response('<svg/>', { status: 203, headers: { ...headers, 'content-encoding': 'gzip' } }),
    );
    expect(await load(address)).toEqual({ status: 203, headers, body: '<svg/>' });
    expect(server).toHaveBeenCalledWith(
      'https://play.test/assets/extracted/characters/shadow%20thief/silhouette/small.svg',
    );
  });

  // The first request meets the default rejection, the second a real 404 whose own text must not
  // reach the page.
  test('is answered with 404 if the service does not have it or cannot be reached', async () => {
    expect((await load(address)).status).toBe(404);
    server.mockResolvedValue(new Response('no such file', { status: 404 }));
    expect((await load(address)).body).toBe('Not Found');
  });
});

test('a picture above the maximum size is answered with 404, from the pack and from the service', async () => {
  // Delivers 1 MiB per pull and never ends, so the test only finishes if reading stops at the
  // limit of 64 MiB.
  const endless = new ReadableStream({ pull: (controller) => controller.enqueue(new Uint8Array(2 ** 20)) });
  server.mockResolvedValue(new Response(endless));
  expect((await load('dice-throne/images/ninja/portrait.png')).status).toBe(404);

  // Extends the file to 1 TiB, above the limit of 1 GiB for files in packs.
  truncateSync(join(dataDir, 'packs/dice-throne/backgrounds/table.webp'), 2 ** 40);
  expect((await load('dice-throne/backgrounds/table.webp')).status).toBe(404);
});

// 100 MiB is above the limit for pictures from the service but below the one for pack files.
test('large files of packs are served', async () => {
  truncateSync(join(dataDir, 'packs/mtg/rules.json'), 100 * 2 ** 20);
  expect((await load('mtg/rules.json')).status).toBe(200);
});

test.each([
  ['dice-throne/images/ninja/portrait.png', 'extracted'],
  ['mtg/cards.json', 'data'],
  ['mtg/logo.png', 'public'],
])('only development builds serve %s from the source folder', async (address, body) => {
  // The current folder is one of the source trees, so this makes `tree` the place where
  // development files are looked up.
  vi.spyOn(process, 'cwd').mockReturnValue(join(dataDir, 'tree'));
  writeFiles({
    'tree/assets/extracted/characters/ninja/portrait.jpg': 'extracted',
    'tree/packs/mtg/cards.json': 'data',
    'tree/app/public/logo.png': 'public',
  });
  expect((await load(address)).status).toBe(404);
  expect((await load(address, { isDevelopment: true })).body).toBe(body);
});
