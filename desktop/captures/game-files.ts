import { lstat, readdir, readFile, rm } from 'node:fs/promises';
import { join } from 'node:path';
import type { CaptureStats } from '#shared/bridge/protocol';
import { numberOr } from '#shared/lib/numbers';
import { isRecord } from '#shared/lib/records';
import { textOf } from '#shared/lib/texts';
import { replaceFile } from '../files/write-file';

export interface FrameFile {
  seq: number;
  path: string;
}

/** The content of `meta.json` in a game's folder. */
export interface CaptureMeta {
  v: 1;
  gameId: string;
  /** The time of the first frame. */
  createdAt: number;
  /** Whether the service has requested the game's frames. */
  pendingRequest: boolean;
}

const META_FILE = 'meta.json';
const FRAME_NAME = /^(\d+)\.qlev$/;
const OWNER_ONLY = { mode: 0o600 };

/**
 * Returns `fallback` if the file doesn't exist. Other errors are thrown: treating them as a missing file could delete
 * frames.
 */
function ifMissing<T>(fallback: T): (error: unknown) => T {
  return (error) => {
    if (isRecord(error) && error.code === 'ENOENT') return fallback;
    throw error;
  };
}

export function listEntries(folder: string) {
  return readdir(folder, { withFileTypes: true }).catch(ifMissing([]));
}

/** Whether the path is a folder, and not a link to one. */
export async function isRealFolder(path: string): Promise<boolean> {
  const entry = await lstat(path).catch(ifMissing(null));
  return entry?.isDirectory() ?? false;
}

/** If the path is a link, only the link is removed. */
export function remove(path: string): Promise<void> {
  return rm(path, { recursive: true, force: true });
}

export async function listFrameFiles(gameFolder: string): Promise<FrameFile[]> {
  const frames = (await readdir(gameFolder)).flatMap((name) => {
    const digits = FRAME_NAME.exec(name)?.[1];
    return digits === undefined ? [] : [{ seq: Number(digits), path: join(gameFolder, name) }];
  });
  return frames.sort((a, b) => a.seq - b.seq);
}

export function writeFrame(gameFolder: string, seq: number, envelope: Uint8Array): Promise<void> {
  return replaceFile(join(gameFolder, `${seq}.qlev`), envelope, OWNER_ONLY);
}

export async function readMeta(gameFolder: string): Promise<CaptureMeta | null> {
  try {
    const meta: unknown = JSON.parse(await readFile(join(gameFolder, META_FILE), 'utf8'));
    if (!isRecord(meta) || meta.v !== 1) return null;
    return {
      v: 1,
      gameId: textOf(meta.gameId),
      createdAt: numberOr(meta.createdAt, Number.NaN),
      pendingRequest: meta.pendingRequest === true,
    };
  } catch {
    return null;
  }
}

export function writeMeta(gameFolder: string, meta: CaptureMeta): Promise<void> {
  return replaceFile(join(gameFolder, META_FILE), JSON.stringify(meta), OWNER_ONLY);
}

/** Counts the stored games and their bytes. Unreadable files are ignored. */
export async function measureStore(folder: string): Promise<CaptureStats> {
  const games = (await listEntries(folder)).filter((entry) => entry.isDirectory());
  let bytes = 0;
  for (const { name } of games) bytes += await bytesInFolder(join(folder, name));
  return { games: games.length, bytes };
}

async function bytesInFolder(folder: string): Promise<number> {
  const names = await readdir(folder).catch(() => []);
  const sizes = await Promise.all(names.map((name) => fileSize(join(folder, name))));
  return sizes.reduce((sum, size) => sum + size, 0);
}

async function fileSize(path: string): Promise<number> {
  const file = await lstat(path).catch(() => null);
  return file?.isFile() ? file.size : 0;
}
