/*
 * Checks `unzip` against temporary folders on disk and archives built in memory. `zipOf` makes
 * well-formed archives, `forge` swaps text inside them, and the size test overwrites a header
 * field directly. Each test gets its own `dir`, deleted afterwards, so files written before a
 * refusal can't reach the next test.
 */
import { mkdtemp, readdir, readFile, rm, stat } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { buffer } from 'node:stream/consumers';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { ZipFile } from 'yazl';
import { unzip } from './unzip';

let dir: string;
beforeEach(async () => {
  dir = await mkdtemp(join(tmpdir(), 'unzip-'));
});
afterEach(() => rm(dir, { recursive: true }));

function zipOf(name: string, content: string, options: { mode?: number; compress?: boolean } = {}) {
  const zip = new ZipFile();
  zip.addBuffer(Buffer.from(content), name, options);
  zip.end();
  return buffer(zip.outputStream);
}

/** Creates archives that the zip writer refuses to make. Both texts must have the same length. */
const forge = (archive: Buffer, text: string, replacement: string) =>
  Buffer.from(archive.toString('latin1').replaceAll(text, replacement), 'latin1');

test('files are unpacked into their folders, and executable files stay executable', async () => {
  await unzip(await zipOf('bin/start', 'run', { mode: 0o100755 }), dir);
  expect(await readFile(join(dir, 'bin/start'), 'utf8')).toBe('run');
  if (process.platform !== 'win32') expect((await stat(join(dir, 'bin/start'))).mode & 0o111).toBe(0o111);
});

// The forged paths keep the length of `aa/evil`, 7 characters, so the lengths and offsets stored
// in the archive still fit. The changed file is stored uncompressed, because only then does `good`
// appear literally in the bytes; its recorded checksum still belongs to the old text.
test.each([
  [
    'a path that leaves the folder',
    async () => forge(await zipOf('aa/evil', ''), 'aa/evil', '../evil'),
    /path/,
  ],
  ['an absolute path', async () => forge(await zipOf('aa/evil', ''), 'aa/evil', '/a/evil'), /path/],
  ['a link', () => zipOf('link', '/etc/passwd', { mode: 0o120777 }), /link/],
  [
    'a changed file',
    async () => forge(await zipOf('a', 'good', { compress: false }), 'good', 'evil'),
    /damaged/,
  ],
  ['a text that is no archive', async () => Buffer.from('PK nothing'), /Not a zip file/i],
])('%s is refused', async (_, archive, message) => {
  await expect(unzip(await archive(), dir)).rejects.toThrow(message);
});

test('an archive with too many files or a too large file is refused before anything is written', async () => {
  const zip = new ZipFile();
  zip.addBuffer(Buffer.from('x'), 'first');
  // Every folder in a path counts, so each entry adds 2000 + 1 names. With `first`, the 50th
  // directory brings the total to 100,051, above the limit of 100,000.
  for (let index = 0; index < 60; index++) zip.addEmptyDirectory(`${'d/'.repeat(2000)}${index}`);
  zip.end();
  await expect(unzip(await buffer(zip.outputStream), dir)).rejects.toThrow('too many files');
  await expect(unzip(await zipOf('list', 'long'), dir, { list: 3 })).rejects.toThrow('too large: list');
  expect(await readdir(dir)).toEqual([]);
});

test('an archive above the size limit is refused, even if it declares a smaller size', async () => {
  const archive = await zipOf('bomb', 'x'.repeat(1000));
  const sizeInDirectory = archive.indexOf('PK\x01\x02') + 24;
  // 0xfffffff0 is 4,294,967,280, just above the limit of 4,000,000,000 bytes, so the listing
  // already refuses it.
  archive.writeUInt32LE(0xfffffff0, sizeInDirectory);
  await expect(unzip(archive, dir)).rejects.toThrow('too large');
  // A declared size of 10 passes the listing, so the refusal has to come while the 1000 real bytes
  // are being read.
  archive.writeUInt32LE(10, sizeInDirectory);
  await expect(unzip(archive, dir)).rejects.toThrow('too many bytes');
});
