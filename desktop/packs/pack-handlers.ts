import { readdir, readFile, rm, stat } from 'node:fs/promises';
import { join } from 'node:path';
import type { BridgeHandlers, ChannelsOf, InstalledPack } from '#shared/bridge/protocol';
import { taskQueue } from '#shared/lib/task-queue';
import { IMAGE_PACK_ID, isValidPackId } from '#shared/packs/pack-ids';
import { installPack } from './install-pack';
import { readManifest } from './manifest';
import { isValidPackFileName, resolvePackFile } from './pack-paths';
import { clearPreselection, readPreselection } from './preselection';

/** Files may be held open for a moment by a page that shows them or by a virus scanner. */
const REMOVAL = { recursive: true, force: true, maxRetries: 3, retryDelay: 200 };

export function packHandlers({ dataDir }: { dataDir: string }): BridgeHandlers<ChannelsOf<'pack'>> {
  const packsDir = join(dataDir, 'packs');
  const preselectionFile = join(dataDir, 'preselected-packs.json');
  // No two calls may change the packs at once.
  const inTurn = taskQueue();

  return {
    'pack:list-installed': () => listInstalled(packsDir),
    'pack:read-manifest': (packId) => (isValidPackId(packId) ? readManifest(join(packsDir, packId)) : null),
    'pack:extract': async (packId, archive) => {
      assertPackId(packId);
      if (!(archive instanceof Uint8Array)) throw new Error('Invalid archive');
      return { path: await inTurn(() => installPack(packsDir, packId, archive)) };
    },
    'pack:delete': (packId) => {
      assertPackId(packId);
      return inTurn(() => rm(join(packsDir, packId), REMOVAL));
    },
    'pack:get-path': (packId) => {
      assertPackId(packId);
      return join(packsDir, packId);
    },
    'pack:read-file': async (packId, name) => {
      if (!isValidPackId(packId) || !isValidPackFileName(name)) return null;
      const file = resolvePackFile(packsDir, packId, name);
      return file && readFile(file, 'utf8').catch(() => null);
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
      await inTurn(() => rm(packsDir, REMOVAL));
      return { cleared: true };
    },
    'pack:read-preselection': () => readPreselection(preselectionFile),
    'pack:clear-preselection': () => clearPreselection(preselectionFile),
  };
}

function assertPackId(packId: unknown): asserts packId is string {
  if (!isValidPackId(packId)) throw new Error('Invalid pack ID');
}

async function listInstalled(packsDir: string): Promise<InstalledPack[]> {
  const entries = await readdir(packsDir, { withFileTypes: true }).catch(() => []);
  const folders = entries.filter((entry) => entry.isDirectory());
  const packs = await Promise.all(folders.map(({ name }) => readInstalledPack(join(packsDir, name))));
  return packs.filter((pack) => pack !== null);
}

async function readInstalledPack(path: string): Promise<InstalledPack | null> {
  const manifest = await readManifest(path).catch(() => null);
  return manifest && { id: manifest.id, version: manifest.version, path };
}
