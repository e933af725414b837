import { mkdir, readdir, rename, rm } from 'node:fs/promises';
import { dirname, join, relative } from 'node:path';
import { isImagePack } from '#shared/packs/pack-ids';
import { unzip } from '../files/unzip';
import { MANIFEST_FILE, readManifest } from './manifest';

/** No pack id, so nothing below it is ever listed or served. */
const STAGING_FOLDER = '.staging';

/**
 * Unpacks an archive over the installed pack and answers the pack's folder. Nothing of the pack is touched before
 * the whole archive has proved good. Only one installation may run at a time.
 */
export async function installPack(packsDir: string, packId: string, archive: Uint8Array): Promise<string> {
  const packDir = join(packsDir, packId);
  const stagingRoot = join(packsDir, STAGING_FOLDER);
  const stagingDir = join(stagingRoot, packId);
  const clearStaging = () => rm(stagingRoot, { recursive: true, force: true });

  console.log(`[pack] Extracting data zip (${(archive.length / 1024).toFixed(1)} KB) to ${packDir}`);
  await clearStaging();
  try {
    await mkdir(stagingDir, { recursive: true });
    await unzip(archive, stagingDir);
    const manifest = await readManifest(stagingDir);
    if (!manifest) throw new Error(`Extraction failed: ${MANIFEST_FILE} not found`);
    await moveFiles(stagingDir, packDir);
  } finally {
    await clearStaging().catch(() => {});
  }
  if (!isImagePack(packId)) await removeStaleImages(packId, packDir);
  console.log(`[pack] Data extraction complete for ${packId}`);
  return packDir;
}

/** The manifest goes last: until then the pack counts as its old version, which the next update replaces. */
async function moveFiles(from: string, to: string): Promise<void> {
  const entries = await readdir(from, { recursive: true, withFileTypes: true });
  const files = entries
    .filter((entry) => entry.isFile())
    .map((entry) => relative(from, join(entry.parentPath, entry.name)))
    .filter((file) => file !== MANIFEST_FILE);
  for (const file of [...files, MANIFEST_FILE]) {
    const target = join(to, file);
    await mkdir(dirname(target), { recursive: true });
    await rename(join(from, file), target);
  }
}

async function removeStaleImages(packId: string, packDir: string): Promise<void> {
  try {
    await rm(join(packDir, 'images'), { recursive: true, force: true });
  } catch (error) {
    console.warn(`[pack] could not remove stale images for ${packId}:`, error);
  }
}
