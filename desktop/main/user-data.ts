import { accessSync, constants, existsSync, mkdirSync, renameSync, statfsSync } from 'node:fs';
import { rm } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { isRecord } from '#shared/lib/records';

/** Takes over what the application stored under its earlier name, unless it has begun anew since. */
export function migrateUserData(dataDir: string): void {
  const oldDir = join(dirname(dataDir), 'Quavern');
  if (existsSync(dataDir) || !existsSync(oldDir)) return;
  try {
    renameSync(oldDir, dataDir);
  } catch (error) {
    console.error('userData migration failed (continuing with fresh dir):', error);
  }
}

/** Where the browser keeps what pages store. */
export const profileDirIn = (dataDir: string) => join(dataDir, 'browser');

/**
 * On less, the browser can't open what pages have stored, and begins anew with nothing. It rewrites its newest changes
 * then, of which it collects several megabytes.
 */
const LEAST_ROOM_BYTES = 16 * 1024 ** 2;

/** Answers why the application can't work with its data folder, if it can't. Creates what isn't there. */
export function dataDirFailure(dataDir: string): string | undefined {
  return folderFailure(dataDir) ?? folderFailure(profileDirIn(dataDir));
}

function folderFailure(dir: string): string | undefined {
  const full = `The disk is full on which Quillmoor has its folder ${dir}. Make some room, then start it again.`;
  try {
    mkdirSync(dir, { recursive: true, mode: 0o700 });
    accessSync(dir, constants.W_OK | constants.X_OK);
    const { blocks, bavail, bsize } = statfsSync(dir);
    // Some file systems, as those in memory without a limit, count nothing.
    return blocks > 0 && bavail * bsize < LEAST_ROOM_BYTES ? full : undefined;
  } catch (error) {
    return isRecord(error) && error.code === 'ENOSPC'
      ? full
      : `Quillmoor can’t write to its folder ${dir}. Allow it to, then start it again.`;
  }
}

/** Earlier versions kept their captures unsealed. */
export async function removeLegacyScreenshots(dataDir: string): Promise<void> {
  try {
    await rm(join(dataDir, 'screenshots'), { recursive: true, force: true });
  } catch (error) {
    console.error('legacy screenshots cleanup failed:', error);
  }
}
