/*
 * Tests the pack handlers on a temporary folder, with real zip archives built in memory. `install`
 * sends an archive through `pack:extract`, and the results are checked on disk or through the
 * reading handlers. Calling `packHandlers` again on the same folder plays the part of a restart.
 * Where the packs folder is listed, the exact names also prove that no temporary folder such as
 * `.mtg` is left.
 */
import { existsSync, mkdirSync, mkdtempSync, readdirSync, renameSync, rmSync, writeFileSync } from 'node:fs';
import files from 'node:fs/promises';
import { syncBuiltinESMExports } from 'node:module';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { Readable } from 'node:stream';
import { buffer } from 'node:stream/consumers';
import { afterEach, beforeEach, describe, expect, onTestFinished, test, vi } from 'vitest';
import { ZipFile } from 'yazl';
import { packHandlers } from './pack-handlers';

let dataDir: string;
let packs: ReturnType<typeof packHandlers>;
beforeEach(() => {
  dataDir = mkdtempSync(join(tmpdir(), 'packs-'));
  packs = packHandlers({ dataDir });
  for (const method of ['log', 'error'] as const) vi.spyOn(console, method).mockImplementation(() => {});
});
afterEach(() => {
  vi.restoreAllMocks();
  rmSync(dataDir, { recursive: true });
});

const manifest = (version: string, id = 'mtg') =>
  JSON.stringify({ id, version, gameType: 'MTG', name: 'Magic' });

/**
 * The zip's stream only finishes after `end()`, so that call must come before the stream is
 * collected.
 */
function archiveOf(files: Record<string, string>) {
  const zip = new ZipFile();
  for (const [name, content] of Object.entries(files)) zip.addBuffer(Buffer.from(content), name);
  zip.end();
  return buffer(zip.outputStream);
}

/**
 * The array makes the archive arrive as one chunk. The stream is needed because the handler
 * refuses values without an async iterator, such as a plain `Uint8Array`.
 */
const install = async (packId: string, files: Record<string, string>) =>
  packs['pack:extract'](packId, Readable.from([await archiveOf(files)]));

describe('installing a pack', () => {
  test('replaces changed files, keeps the others, and removes old images', async () => {
    await install('mtg', {
      'pack-manifest.json': manifest('1.0.0'),
      'rules.json': 'old',
      'sets/a.json': 'a',
    });
    // Created by hand, because installing `mtg` removes an `images` folder that came with the
    // archive.
    mkdirSync(join(dataDir, 'packs/mtg/images'));
    const answer = await install('mtg', { 'pack-manifest.json': manifest('1.1.0'), 'rules.json': 'new' });

    const path = join(dataDir, 'packs/mtg');
    expect(answer).toEqual({ path });
    expect(await packs['pack:list-installed']()).toEqual([{ id: 'mtg', version: '1.1.0', path }]);
    expect(await packs['pack:read-file']('mtg', 'rules.json')).toBe('new');
    expect(readdirSync(path).sort()).toEqual(['pack-manifest.json', 'rules.json', 'sets']);
    expect(readdirSync(join(dataDir, 'packs'))).toEqual(['mtg']);
  });

  test('keeps the images of the image pack', async () => {
    for (const packId of ['dice-throne', 'mtg']) {
      const files = { 'pack-manifest.json': manifest('1.0.0', packId), 'images/monk/portrait.png': 'monk' };
      await install(packId, files);
    }
    expect(await packs['pack:has-images']('dice-throne')).toBe(true);
    expect(await packs['pack:has-images']('mtg')).toBe(false);
  });

  // The second archive has no manifest, so the installed one is carried over before its presence
  // is checked. `lorcana` has no installed version to take it from and fails. The listed id is
  // `magic`, from the manifest, although the folder is `mtg`.
  test('keeps the manifest unchanged, or that of the installed version if the archive has none', async () => {
    const written = { id: 'magic', version: 2, extra: ['kept'] };
    await install('mtg', { 'pack-manifest.json': JSON.stringify(written) });
    await install('mtg', { 'rules.json': 'new' });
    expect(await packs['pack:read-manifest']('mtg')).toEqual(written);
    expect(await packs['pack:list-installed']()).toMatchObject([{ id: 'magic', version: 2 }]);
    expect(await packs['pack:read-file']('mtg', 'rules.json')).toBe('new');

    const message = 'Extraction failed: pack-manifest.json not found';
    await expect(install('lorcana', { 'rules.json': 'new' })).rejects.toThrow(message);
    expect(readdirSync(join(dataDir, 'packs'))).toEqual(['mtg']);
  });

  // Carrying over the old `sets` collides with the new folder, and the old `cards/a.json` with the
  // new file `cards`. Both errors count as "replaced by the archive", so the new version wins.
  test('can replace folders with files, and files with folders', async () => {
    const old = { 'pack-manifest.json': manifest('1.0.0'), sets: 'all', 'cards/a.json': 'a' };
    await install('mtg', old);
    await install('mtg', { 'pack-manifest.json': manifest('1.1.0'), 'sets/b.json': 'b', cards: 'none' });
    expect(readdirSync(join(dataDir, 'packs/mtg/sets'))).toEqual(['b.json']);
    expect(await packs['pack:read-file']('mtg', 'cards')).toBe('none');
  });

  test('keeps the installed version and leaves no files behind if it fails', async () => {
    await install('mtg', { 'pack-manifest.json': manifest('1.0.0') });
    // Fails after 1000 bytes, while the archive is still being written to the temporary folder, so
    // the installed version hasn't been touched yet.
    async function* brokenArchive() {
      yield new Uint8Array(1000);
      throw new Error('The page is gone');
    }
    await expect(packs['pack:extract']('mtg', brokenArchive())).rejects.toThrow('The page is gone');
    expect(await packs['pack:list-installed']()).toMatchObject([{ version: '1.0.0' }]);
    expect(readdirSync(join(dataDir, 'packs'))).toEqual(['mtg']);
  });

  // Each version brings a file named after itself. Both are there at the end only if the second
  // installation starts from the finished result of the first; which one comes first doesn't
  // matter.
  test('works for two versions at the same time', async () => {
    const versions = ['1.0.0', '2.0.0'];
    await Promise.all(
      versions.map((version) => install('mtg', { 'pack-manifest.json': manifest(version), [version]: '' })),
    );
    expect(readdirSync(join(dataDir, 'packs/mtg')).sort()).toEqual([...versions, 'pack-manifest.json']);
  });
});

test('changes of a pack are made in the order of the calls, even if an archive arrives slowly', async () => {
  // Both archives are built beforehand, so that the three changes below are requested directly one
  // after the other.
  const [first, second] = await Promise.all(
    ['1.0.0', '2.0.0'].map((version) =>
      archiveOf({ 'pack-manifest.json': manifest(version), [version]: '' }),
    ),
  );
  // The promise's executor runs at once, so `send` is already the real resolver when it is called
  // below.
  let send = () => {};
  const sent = new Promise<void>((resolve) => {
    send = resolve;
  });
  async function* slowly(archive = Buffer.alloc(0)) {
    await sent;
    yield archive;
  }
  const changes = [
    packs['pack:extract']('mtg', slowly(first)),
    packs['pack:delete']('mtg'),
    packs['pack:extract']('mtg', Readable.from([second])),
  ];
  // Completes while `mtg` is still waiting for its archive, because each pack has a queue of its
  // own. `.mtg` is the temporary folder of the waiting installation.
  await install('lorcana', { 'pack-manifest.json': manifest('1.0.0', 'lorcana') });
  expect(readdirSync(join(dataDir, 'packs')).sort()).toEqual(['.mtg', 'lorcana']);
  send();
  await Promise.all(changes);
  // `1.0.0` would have been carried over if the deletion hadn't run between the two installations.
  expect(readdirSync(join(dataDir, 'packs/mtg')).sort()).toEqual(['2.0.0', 'pack-manifest.json']);
});

test('a pack is restored if the application was killed while replacing it', async () => {
  await install('mtg', { 'pack-manifest.json': manifest('1.0.0') });
  await install('lorcana', { 'pack-manifest.json': manifest('1.0.0', 'lorcana') });
  // Leaves an unfinished temporary folder for each pack. `riftbound` has no installed version, so
  // nothing of it may remain.
  for (const packId of ['mtg', 'lorcana', 'riftbound']) {
    mkdirSync(join(dataDir, `packs/.${packId}/made`), { recursive: true });
  }
  // The state between the two renames of a replacement: the old version is set aside and the new
  // one isn't in place yet.
  renameSync(join(dataDir, 'packs/mtg'), join(dataDir, 'packs/.mtg/former'));

  packs = packHandlers({ dataDir });
  // The old version is back as soon as the handlers exist, but the leftovers are removed
  // asynchronously, hence the waiting below.
  expect(await packs['pack:list-installed']()).toMatchObject([{ id: 'lorcana' }, { id: 'mtg' }]);
  await vi.waitFor(() => expect(readdirSync(join(dataDir, 'packs')).sort()).toEqual(['lorcana', 'mtg']));
});

// A broken manifest only drops its pack from the list, while reading it directly reports the
// error. A missing manifest is read as null.
test('packs that cannot be read are not listed', async () => {
  expect(await packs['pack:list-installed']()).toEqual([]);
  await install('mtg', { 'pack-manifest.json': manifest('1.0.0') });
  mkdirSync(join(dataDir, 'packs/empty'));
  mkdirSync(join(dataDir, 'packs/broken'));
  writeFileSync(join(dataDir, 'packs/broken/pack-manifest.json'), '{');
  expect(await packs['pack:list-installed']()).toHaveLength(1);
  expect(await packs['pack:read-manifest']('mtg')).toEqual(JSON.parse(manifest('1.0.0')));
  expect(await packs['pack:read-manifest']('empty')).toBeNull();
  await expect(packs['pack:read-manifest']('broken')).rejects.toThrow(SyntaxError);
});

test('one pack or all packs can be removed', async () => {
  for (const packId of ['mtg', 'lorcana', 'riftbound']) {
    await install(packId, { 'pack-manifest.json': manifest('1.0.0', packId) });
  }
  await packs['pack:delete']('mtg');
  // Removing a pack that isn't installed succeeds without doing anything.
  await packs['pack:delete']('never-installed');
  expect(readdirSync(join(dataDir, 'packs')).sort()).toEqual(['lorcana', 'riftbound']);
  expect(await packs['pack:clear-cache']()).toEqual({ cleared: true });
  expect(existsSync(join(dataDir, 'packs'))).toBe(false);
});

test('a pack can be removed on a full disk', async () => {
  await install('mtg', { 'pack-manifest.json': manifest('1.0.0') });
  const mkdir = vi.spyOn(files, 'mkdir').mockRejectedValue(new Error('ENOSPC'));
  // Modules that import `mkdir` by name see the mock only after this call. It is repeated after
  // restoring, or later tests would keep the failing `mkdir`.
  syncBuiltinESMExports();
  onTestFinished(() => {
    mkdir.mockRestore();
    syncBuiltinESMExports();
  });
  await packs['pack:delete']('mtg');
  expect(readdirSync(join(dataDir, 'packs'))).toEqual([]);
});

test.each(['', '.', '..', '../captures', 'a/b', 'a b', null, ['mtg']])(
  '%j is refused as a pack id',
  async (packId) => {
    const refusing = ['pack:extract', 'pack:delete', 'pack:get-path', 'pack:download-and-extract'] as const;
    for (const channel of refusing) {
      // Some of these handlers throw synchronously. The async wrapper turns that into a rejection,
      // so one assertion fits all four.
      await expect((async () => packs[channel](packId, new Uint8Array()))()).rejects.toThrow(
        'Invalid pack ID',
      );
    }
    expect(await packs['pack:read-manifest'](packId)).toBeNull();
    expect(await packs['pack:read-file'](packId, 'rules.json')).toBeNull();
    expect(await packs['pack:has-images'](packId)).toBe(false);
  },
);

// `../../secret` leads from `packs/mtg` to the file written below, and `sets/a.json` exists too,
// but only names directly in the pack's folder are accepted.
test.each(['', '..', '../../secret', 'sets/a.json', 'sets\\a.json', 'sets', 'missing.json', 7])(
  'no file is read for the name %j',
  async (name) => {
    await install('mtg', { 'pack-manifest.json': manifest('1.0.0'), 'sets/a.json': 'a' });
    writeFileSync(join(dataDir, 'secret'), 'secret');
    expect(await packs['pack:read-file']('mtg', name)).toBeNull();
  },
);

describe("the installer's preselection", () => {
  const file = () => join(dataDir, 'preselected-packs.json');

  // The last column tells whether the file survives reading: text that isn't JSON is deleted,
  // while JSON without a usable list stays and counts as empty.
  test.each([
    ['{"packs": ["dice-throne", "", 7]}', ['dice-throne'], true],
    ['{"chosen": ["mtg"]}', [], true],
    ['not json', [], false],
  ])('the file %s is read as %j', async (text, packIds, staysOnDisk) => {
    writeFileSync(file(), text);
    expect(await packs['pack:read-preselection']()).toEqual(packIds);
    expect(existsSync(file())).toBe(staysOnDisk);
  });

  test('is empty after it was cleared', async () => {
    writeFileSync(file(), '{"packs": ["mtg"]}');
    await packs['pack:clear-preselection']();
    // The second call finds no file and must not log an error.
    await packs['pack:clear-preselection']();
    expect(await packs['pack:read-preselection']()).toEqual([]);
    expect(console.error).not.toHaveBeenCalled();
  });
});
