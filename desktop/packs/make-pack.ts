import { constants, createWriteStream, existsSync } from 'node:fs';
import { copyFile, link, mkdir, readdir, rm, stat } from 'node:fs/promises';
import { dirname, join, relative } from 'node:path';
import { pipeline } from 'node:stream/promises';
import { isImagePack } from '#shared/packs/pack-ids';
import { atMost } from '../files/size-limits';
import { unzip } from '../files/unzip';
import { MANIFEST_FILE, MAX_MANIFEST_BYTES } from './manifest';

/** The archive's bytes as the page sends them. */
export type Chunks = Iterable<Uint8Array> | AsyncIterable<Uint8Array>;

/** Much more than any published archive. */
const MAX_ARCHIVE_BYTES = 4_000_000_000;

/**
 * Creates the next version of a pack in `workshop`, an empty temporary folder. It consists of the archive's files and
 * those of the installed version that the archive doesn't replace.
 */
export async function makePack(
  workshop: string,
  { packId, packDir, archive }: { packId: string; packDir: string; archive: Chunks },
): Promise<string> {
  const archiveFile = join(workshop, 'pack.zip');
  const made = join(workshop, 'made');
  await pipeline(atMost(MAX_ARCHIVE_BYTES, archive), createWriteStream(archiveFile));
  const { size } = await stat(archiveFile);
  console.log(`[pack] Extracting data zip (${(size / 1024).toFixed(1)} KB) to ${packDir}`);
  await unzip(archiveFile, made, { [MANIFEST_FILE]: MAX_MANIFEST_BYTES });
  await keepOtherFiles(packDir, made);
  if (!existsSync(join(made, MANIFEST_FILE))) {
    throw new Error(`Extraction failed: ${MANIFEST_FILE} not found`);
  }
  if (!isImagePack(packId)) await removeStaleImages(packId, made);
  return made;
}

/** An archive contains only changed files, so keep all others of the installed version. */
async function keepOtherFiles(from: string, to: string): Promise<void> {
  const entries = await readdir(from, { recursive: true, withFileTypes: true }).catch(() => []);
  for (const { parentPath, name } of entries.filter((entry) => entry.isFile())) {
    const file = join(parentPath, name);
    await keepFile(file, join(to, relative(from, file)));
  }
}

async function keepFile(file: string, target: string): Promise<void> {
  try {
    await mkdir(dirname(target), { recursive: true });
    // Not every file system supports hard links.
    await link(file, target).catch(() => copyFile(file, target, constants.COPYFILE_EXCL));
  } catch (error) {
    const isReplaced = ['EEXIST', 'ENOTDIR'].includes((error as NodeJS.ErrnoException).code ?? '');
    if (!isReplaced) throw error;
  }
}

async function removeStaleImages(packId: string, dir: string): Promise<void> {
  try {
    await rm(join(dir, 'images'), { recursive: true, force: true });
  } catch (error) {
    console.warn(`[pack] could not remove stale images for ${packId}:`, error);
  }
}
