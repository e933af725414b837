import { join } from 'node:path';
import { PackManifest } from '#shared/bridge/protocol';
import { read } from '#shared/lib/reading';
import { readAtMost } from '../files/size-limits';

export const MANIFEST_FILE = 'pack-manifest.json';

/** Far above any manifest: each start reads them all. */
export const MAX_MANIFEST_BYTES = 1024 ** 2;

/** The manifest in a pack's folder, null when there is none or it is too large for one; throws when the file is no manifest. */
export async function readManifest(packDir: string): Promise<PackManifest | null> {
  const content = await readAtMost(MAX_MANIFEST_BYTES, join(packDir, MANIFEST_FILE));
  if (content === null) return null;
  const { success, output } = read(PackManifest, JSON.parse(content.toString()));
  if (!success) throw new Error(`${MANIFEST_FILE} names no pack and version`);
  return output;
}
