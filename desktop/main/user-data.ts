import { accessSync, constants, existsSync, mkdirSync, renameSync, statfsSync } from 'node:fs';
import { rm } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { isRecord } from '#shared/lib/records';

/** Renames the data folder of the application's former name, unless a new one exists already. */
export function migrateUserData(dataDir: string): void {
  const oldDir = join(dirname(dataDir), 'Quavern');
  if (existsSync(dataDir) || !existsSync(oldDir)) return;
  try {
    renameSync(oldDir, dataDir);
  } catch (error) {
    console.error('userData migration failed (continuing with fresh dir):', error);
  }
}

/** The browser's profile folder, which contains the data stored by pages. */
export const profileDirIn = (dataDir: string) => join(dataDir, 'browser');

/**
 * With less free space, the browser can't open the pages' stored data and replaces it with an empty database. When
 * opening it, the browser rewrites the latest changes, which can be several megabytes.
 */
const LEAST_ROOM_BYTES = 16 * 1024 ** 2;

/** Returns why the data folder can't be used, or undefined if it can. Creates missing folders. */
export function dataDirFailure(dataDir: string): string | undefined {
  return folderFailure(dataDir) ?? folderFailure(profileDirIn(dataDir));
}

function folderFailure(dir: string): string | undefined {
  const full = `The disk is full on which Quillmoor has its folder ${dir}. Make some room, then start it again.`;
  try {
    mkdirSync(dir, { recursive: true, mode: 0o700 });
    accessSync(dir, constants.W_OK | constants.X_OK);
    const { blocks, bavail, bsize } = statfsSync(dir);
    // Some file systems, such as those in memory without a limit, report 0 blocks.
    return blocks > 0 && bavail * bsize < LEAST_ROOM_BYTES ? full : undefined;
  } catch (error) {
    return isRecord(error) && error.code === 'ENOSPC'
      ? full
      : `Quillmoor can’t write to its folder ${dir}. Allow it to, then start it again.`;
  }
}

/** Earlier versions stored captures without encryption. */
export async function removeLegacyScreenshots(dataDir: string): Promise<void> {
  try {
    await rm(join(dataDir, 'screenshots'), { recursive: true, force: true });
  } catch (error) {
    console.error('legacy screenshots cleanup failed:', error);
  }
}
