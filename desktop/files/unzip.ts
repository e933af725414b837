import { constants, createWriteStream } from 'node:fs';
import { mkdir } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { pipeline } from 'node:stream/promises';
import { crc32 } from 'node:zlib';
import { type Entry, fromBufferPromise, openPromise, type ZipFile } from 'yauzl';
import { ownValue } from '#shared/lib/records';

/** Far above anything that is published, and low enough to keep a forged archive from filling the disk. */
const MAX_UNPACKED_BYTES = 4_000_000_000;
/** Counts each file with the folders on its way, as every one of them has to be made. */
const MAX_NAMES = 100_000;

/** Archives made on systems without file modes say nothing about the type. */
const PLAIN_TYPES = [0, constants.S_IFREG, constants.S_IFDIR];

/** How large files may be that are read as a whole, by their names. */
type MostBytes = Readonly<Record<string, number>>;

/**
 * Unpacks a zip archive, or the file that holds one, over what the folder holds. A refused or damaged archive leaves a
 * part of its files behind, so unpack into a folder of its own whatever must stay whole.
 */
export async function unzip(
  archive: string | Uint8Array,
  targetDir: string,
  mostBytes: MostBytes = {},
): Promise<void> {
  const zip = await open(archive);
  try {
    for (const entry of await entriesOf(zip, mostBytes)) {
      await unpackEntry(zip, entry, join(targetDir, entry.fileName));
    }
  } finally {
    zip.close();
  }
}

/** All that the archive holds, unless it is too much: then nothing is to be written at all. */
async function entriesOf(zip: ZipFile, mostBytes: MostBytes): Promise<Entry[]> {
  const entries: Entry[] = [];
  let bytes = 0;
  let names = 0;
  for await (const entry of zip.eachEntry()) {
    const { fileName, uncompressedSize } = entry;
    bytes += uncompressedSize;
    names += fileName.split('/').filter(Boolean).length;
    if (bytes > MAX_UNPACKED_BYTES) throw new Error('Archive is too large');
    if (names > MAX_NAMES) throw new Error('Archive holds too many files');
    if (uncompressedSize > (ownValue(mostBytes, fileName) ?? Infinity)) {
      throw new Error(`Archive is too large: ${fileName}`);
    }
    entries.push(entry);
  }
  return entries;
}

/** The reader itself refuses names that are absolute or hold "..", and files that are larger than they say. */
function open(archive: string | Uint8Array): Promise<ZipFile> {
  if (typeof archive === 'string') return openPromise(archive, { autoClose: false });
  return fromBufferPromise(Buffer.from(archive.buffer, archive.byteOffset, archive.byteLength));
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
  await mkdir(dirname(target), { recursive: true });
  await pipeline(
    await zip.openReadStreamPromise(entry),
    (content: AsyncIterable<Buffer>) => whole(entry, content),
    createWriteStream(target, { mode: mode & 0o100 ? 0o755 : 0o644 }),
  );
}

/** Passes on the content of a file, and throws in the end when it is not what was packed. */
async function* whole({ crc32: expected, fileName }: Entry, content: AsyncIterable<Buffer>) {
  let sum = 0;
  for await (const chunk of content) {
    sum = crc32(chunk, sum);
    yield chunk;
  }
  if (sum !== expected) throw new Error(`Archive is damaged: ${fileName}`);
}
