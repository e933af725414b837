import {
  existsSync,
  mkdirSync,
  mkdtempSync,
  readdirSync,
  readFileSync,
  rmSync,
  writeFileSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { buffer } from 'node:stream/consumers';
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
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

const manifest = (version: string) => JSON.stringify({ id: 'mtg', version, gameType: 'MTG', name: 'Magic' });

function archiveOf(files: Record<string, string>) {
  const zip = new ZipFile();
  for (const [name, content] of Object.entries(files)) zip.addBuffer(Buffer.from(content), name);
  zip.end();
  return buffer(zip.outputStream);
}

const install = async (packId: string, files: Record<string, string>) =>
  packs['pack:extract'](packId, await archiveOf(files));

describe('installing a pack', () => {
  test('puts the new version over the old and drops stale images', async () => {
    await install('mtg', {
      'pack-manifest.json': manifest('1.0.0'),
      'rules.json': 'old',
      'sets/a.json': 'a',
    });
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
    const files = { 'pack-manifest.json': manifest('1.0.0'), 'images/monk/portrait.png': 'monk' };
    await install('dice-throne', files);
    await install('mtg', files);
    expect(await packs['pack:has-images']('dice-throne')).toBe(true);
    expect(await packs['pack:has-images']('mtg')).toBe(false);
  });

  test.each([
    ['no manifest', { 'rules.json': 'new' }, 'Extraction failed: pack-manifest.json not found'],
    ['a manifest that is none', { 'rules.json': 'new', 'pack-manifest.json': '{}' }, 'names no pack'],
  ])('an archive with %s changes nothing', async (_, files, message) => {
    await install('mtg', { 'pack-manifest.json': manifest('1.0.0'), 'rules.json': 'old' });
    await expect(install('mtg', files)).rejects.toThrow(message);
    await expect(install('lorcana', files)).rejects.toThrow(message);
    expect(readFileSync(join(dataDir, 'packs/mtg/rules.json'), 'utf8')).toBe('old');
    expect(readdirSync(join(dataDir, 'packs'))).toEqual(['mtg']);
  });

  test('that breaks off half-way leaves the pack at its old version', async () => {
    await install('mtg', { 'pack-manifest.json': manifest('1.0.0'), 'sets/a.json': 'a' });
    const blocked = { 'pack-manifest.json': manifest('1.1.0'), sets: 'a file where a folder stands' };
    await expect(install('mtg', blocked)).rejects.toThrow();
    expect(await packs['pack:list-installed']()).toMatchObject([{ version: '1.0.0' }]);
  });

  test('two at once do not disturb each other', async () => {
    const versions = ['1.0.0', '2.0.0'];
    await Promise.all(
      versions.map((version) => install('mtg', { 'pack-manifest.json': manifest(version), [version]: '' })),
    );
    expect(readdirSync(join(dataDir, 'packs/mtg')).sort()).toEqual([...versions, 'pack-manifest.json']);
  });
});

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

test('packs are removed one by one or all together', async () => {
  const files = { 'pack-manifest.json': manifest('1.0.0') };
  for (const packId of ['mtg', 'lorcana', 'riftbound']) await install(packId, files);
  await packs['pack:delete']('mtg');
  await packs['pack:delete']('never-installed');
  expect(readdirSync(join(dataDir, 'packs')).sort()).toEqual(['lorcana', 'riftbound']);
  expect(await packs['pack:clear-cache']()).toEqual({ cleared: true });
  expect(existsSync(join(dataDir, 'packs'))).toBe(false);
});

test.each(['', '.', '..', '../captures', 'a/b', 'a b', null, ['mtg']])('%j is no pack id', async (packId) => {
  const refusing = ['pack:extract', 'pack:delete', 'pack:get-path', 'pack:download-and-extract'] as const;
  for (const channel of refusing) {
    await expect((async () => packs[channel](packId, new Uint8Array()))()).rejects.toThrow('Invalid pack ID');
  }
  expect(await packs['pack:read-manifest'](packId)).toBeNull();
  expect(await packs['pack:read-file'](packId, 'rules.json')).toBeNull();
  expect(await packs['pack:has-images'](packId)).toBe(false);
});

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

  test.each([
    ['{"packs": ["dice-throne", "", 7]}', ['dice-throne'], true],
    ['{"chosen": ["mtg"]}', [], true],
    ['not json', [], false],
  ])('%s reads as %j', async (text, packIds, staysOnDisk) => {
    writeFileSync(file(), text);
    expect(await packs['pack:read-preselection']()).toEqual(packIds);
    expect(existsSync(file())).toBe(staysOnDisk);
  });

  test('is gone once cleared', async () => {
    writeFileSync(file(), '{"packs": ["mtg"]}');
    await packs['pack:clear-preselection']();
    await packs['pack:clear-preselection']();
    expect(await packs['pack:read-preselection']()).toEqual([]);
    expect(console.error).not.toHaveBeenCalled();
  });
});
