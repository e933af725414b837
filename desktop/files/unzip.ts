import { constants } from 'node:fs';
import { mkdir, writeFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { buffer } from 'node:stream/consumers';
import { crc32 } from 'node:zlib';
import { type Entry, fromBufferPromise, type ZipFile } from 'yauzl';

/** Far above anything that is published, and low enough to keep a forged archive from filling the disk. */
const MAX_UNPACKED_BYTES = 2 * 1024 ** 3;

/** Archives made on systems without file modes say nothing about the type. */
const PLAIN_TYPES = [0, constants.S_IFREG, constants.S_IFDIR];

/**
 * Unpacks a zip archive over what the folder holds. A refused or damaged archive leaves a part of its files
 * behind, so unpack into a folder of its own whatever must stay whole.
 */
export async function unzip(archive: Uint8Array, targetDir: string): Promise<void> {
  const bytes = Buffer.from(archive.buffer, archive.byteOffset, archive.byteLength);
  // The reader itself refuses names that are absolute or hold "..".
  const zip = await fromBufferPromise(bytes, { lazyEntries: true });
  let unpackedBytes = 0;
  for await (const entry of zip.eachEntry()) {
    unpackedBytes += entry.uncompressedSize;
    if (unpackedBytes > MAX_UNPACKED_BYTES) throw new Error('Archive is too large');
    await unpackEntry(zip, entry, join(targetDir, entry.fileName));
  }
}

async function unpackEntry(zip: ZipFile, entry: Entry, target: string): Promise<void> {
  const mode = entry.externalFileAttributes >>> 16;
  if (!PLAIN_TYPES.includes(mode & constants.S_IFMT)) {
    throw new Error(`Archive holds a link or special file: ${entry.fileName}`);
  }
  if (entry.fileName.endsWith('/')) {
    await mkdir(target, { recursive: true });
    return;
  }
  const content = await buffer(await zip.openReadStreamPromise(entry));
  if (crc32(content) !== entry.crc32) throw new Error(`Archive is damaged: ${entry.fileName}`);
  await mkdir(dirname(target), { recursive: true });
  await writeFile(target, content, { mode: mode & 0o100 ? 0o755 : 0o644 });
}
