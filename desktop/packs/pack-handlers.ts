/*
 * Answers the page's requests about installed packs: listing, reading, installing and removing
 * them, and the installer's preselection. Changes go through one `PackFolders`, which queues them
 * per pack, while reads go straight to the disk. Arguments are checked at run time: changing
 * handlers throw on an invalid pack id, reading ones answer null or false.
 */
import { readdir, stat } from 'node:fs/promises';
import { join } from 'node:path';
import type { BridgeHandlers, ChannelsOf, InstalledPack } from '#shared/bridge/protocol';
import { isRecord } from '#shared/lib/records';
import { IMAGE_PACK_ID, isValidPackId } from '#shared/packs/pack-ids';
import { readAtMost } from '../files/size-limits';
import { type Chunks, makePack } from './make-pack';
import { readManifest } from './manifest';
import { PackFolders } from './pack-folders';
import { isValidPackFileName, resolvePackFile } from './pack-paths';
import { clearPreselection, readPreselection } from './preselection';

/** Much more than any rulebook or list of cards. */
const MAX_TEXT_BYTES = 256 * 1024 ** 2;

/**
 * Call it once per data folder: the queues belong to the `PackFolders` created here, so a second
 * set of handlers wouldn't wait for the changes of the first. Creating it also restores packs
 * whose replacement was interrupted.
 */
export function packHandlers({ dataDir }: { dataDir: string }): BridgeHandlers<ChannelsOf<'pack'>> {
  const packsDir = join(dataDir, 'packs');
  const preselectionFile = join(dataDir, 'preselected-packs.json');
  const folders = new PackFolders(packsDir);

  return {
    'pack:list-installed': () => listInstalled(packsDir),
    'pack:read-manifest': (packId) => (isValidPackId(packId) ? readManifest(join(packsDir, packId)) : null),
    'pack:extract': async (packId, archive) => {
      assertPackId(packId);
      if (!isChunks(archive)) throw new Error('Invalid archive');
      const path = folders.folderOf(packId);
      // `packDir` is the installed version, whose unchanged files are carried over. It is read
      // inside the queue, after earlier changes of this pack have finished.
      await folders.replace(packId, (workshop) => makePack(workshop, { packId, packDir: path, archive }));
      console.log(`[pack] Data extraction complete for ${packId}`);
      return { path };
    },
    'pack:delete': (packId) => {
      assertPackId(packId);
      return folders.remove(packId);
    },
    'pack:get-path': (packId) => {
      assertPackId(packId);
      return join(packsDir, packId);
    },
    'pack:read-file': async (packId, name) => {
      if (!isValidPackId(packId) || !isValidPackFileName(name)) return null;
      const file = resolvePackFile(packsDir, packId, name);
      // `??` keeps the empty text of an empty file, which `||` would turn into null.
      return (file && (await readAtMost(MAX_TEXT_BYTES, file))?.toString()) ?? null;
    },
    'pack:has-images': async (packId) => {
      if (packId !== IMAGE_PACK_ID) return false;
      const images = await stat(join(packsDir, packId, 'images')).catch(() => null);
      return images?.isDirectory() ?? false;
    },
    'pack:download-and-extract': (packId) => {
      assertPackId(packId);
      throw new Error('This pack has no images archive');
    },
    'pack:clear-cache': async () => {
      await folders.removeAll();
      return { cleared: true };
    },
    'pack:read-preselection': () => readPreselection(preselectionFile),
    'pack:clear-preselection': () => clearPreselection(preselectionFile),
  };
}

/**
 * Only looks for an async iterator; the chunks themselves aren't checked here.
 */
const isChunks = (archive: unknown): archive is Chunks =>
  typeof archive === 'object' && archive !== null && Symbol.asyncIterator in archive;

function assertPackId(packId: unknown): asserts packId is string {
  if (!isValidPackId(packId)) throw new Error('Invalid pack ID');
}

async function listInstalled(packsDir: string): Promise<InstalledPack[]> {
  const entries = await readdir(packsDir, { withFileTypes: true }).catch(() => []);
  const folders = entries.filter((entry) => entry.isDirectory());
  // Temporary folders such as `.mtg` are read too, but have their manifest only deeper, in `made`
  // or `former`, so they give null.
  const packs = await Promise.all(folders.map(({ name }) => readInstalledPack(join(packsDir, name))));
  return packs.filter((pack) => pack !== null);
}

async function readInstalledPack(path: string): Promise<InstalledPack | null> {
  const manifest = await readManifest(path).catch(() => null);
  return isRecord(manifest) ? { id: manifest.id, version: manifest.version, path } : null;
}
