import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import type { PackManifest } from '#shared/bridge/protocol';
import { isRecord } from '#shared/lib/records';

export const MANIFEST_FILE = 'pack-manifest.json';

function isPackManifest(value: unknown): value is PackManifest {
  return isRecord(value) && typeof value.id === 'string' && typeof value.version === 'string';
}

/** The manifest in a pack's folder, null when there is none; throws when the file is no manifest. */
export async function readManifest(packDir: string): Promise<PackManifest | null> {
  const text = await readFile(join(packDir, MANIFEST_FILE), 'utf8').catch(() => null);
  if (text === null) return null;
  const manifest: unknown = JSON.parse(text);
  if (!isPackManifest(manifest)) throw new Error(`${MANIFEST_FILE} names no pack and version`);
  return manifest;
}
