import { join } from 'node:path';
import type { PackManifest } from '#shared/bridge/protocol';
import { readAtMost } from '../files/size-limits';

export const MANIFEST_FILE = 'pack-manifest.json';

/** Much more than any manifest. All of them are read on every start. */
export const MAX_MANIFEST_BYTES = 1024 ** 2;

/** Returns null if the pack has no manifest; throws if it isn't valid JSON. */
export async function readManifest(packDir: string): Promise<PackManifest | null> {
  const content = await readAtMost(MAX_MANIFEST_BYTES, join(packDir, MANIFEST_FILE));
  return content && JSON.parse(content.toString());
}
