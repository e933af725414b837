import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { PackManifest } from '#shared/bridge/protocol';
import { read } from '#shared/lib/reading';

export const MANIFEST_FILE = 'pack-manifest.json';

/** The manifest in a pack's folder, null when there is none; throws when the file is no manifest. */
export async function readManifest(packDir: string): Promise<PackManifest | null> {
  const text = await readFile(join(packDir, MANIFEST_FILE), 'utf8').catch(() => null);
  if (text === null) return null;
  const { success, output } = read(PackManifest, JSON.parse(text));
  if (!success) throw new Error(`${MANIFEST_FILE} names no pack and version`);
  return output;
}
