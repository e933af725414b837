import { constants, createWriteStream } from 'node:fs';
import { mkdir } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { pipeline } from 'node:stream/promises';
import { crc32 } from 'node:zlib';
import { type Entry, fromBufferPromise, openPromise, type ZipFile } from 'yauzl';
import { ownValue } from '#shared/lib/records';

/** Much more than any published archive, but little enough that a malicious archive can't fill the disk. */
const MAX_UNPACKED_BYTES = 4_000_000_000;
/** Counts every file together with the folders in its path. */
const MAX_NAMES = 100_000;

/** File types allowed in archives. 0 is used by archives from systems without file modes. */
const PLAIN_TYPES = [0, constants.S_IFREG, constants.S_IFDIR];

/** File name → maximum size in bytes, for files that are later read into memory as a whole. */
type MostBytes = Readonly<Record<string, number>>;

/**
 * Unpacks a zip archive, given as a path or as bytes, into a folder, and overwrites existing files. If it throws, some
 * files may already have been written, so unpack into an empty folder if the target must stay intact.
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

/** Lists all entries first, so that nothing is written if the archive exceeds a limit. */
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

/** `yauzl` refuses absolute paths, paths with "..", and files that are larger than declared. */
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

/** Yields the same chunks, and throws at the end if their checksum is wrong. */
async function* whole({ crc32: expected, fileName }: Entry, content: AsyncIterable<Buffer>) {
  let sum = 0;
  for await (const chunk of content) {
    sum = crc32(chunk, sum);
    yield chunk;
  }
  if (sum !== expected) throw new Error(`Archive is damaged: ${fileName}`);
}
