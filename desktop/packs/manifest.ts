import { join } from 'node:path';
import type { PackManifest } from '#shared/bridge/protocol';
import { readAtMost } from '../files/size-limits';

export const MANIFEST_FILE = 'pack-manifest.json';

/** Far above any manifest: each start reads them all. */
export const MAX_MANIFEST_BYTES = 1024 ** 2;

/** The manifest in a pack's folder as it stands there, or null when there is none; throws when it isn't JSON. */
export async function readManifest(packDir: string): Promise<PackManifest | null> {
  const content = await readAtMost(MAX_MANIFEST_BYTES, join(packDir, MANIFEST_FILE));
  return content && JSON.parse(content.toString());
}
