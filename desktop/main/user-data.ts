import { accessSync, constants, existsSync, mkdirSync, renameSync } from 'node:fs';
import { rm } from 'node:fs/promises';
import { dirname, join } from 'node:path';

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

/** Answers the folder that keeps the application from working, if there is one. Creates what isn't there. */
export function unwritableFolder(dataDir: string): string | undefined {
  return [dataDir, profileDirIn(dataDir)].find((dir) => !isWritable(dir));
}

function isWritable(dir: string): boolean {
  try {
    mkdirSync(dir, { recursive: true, mode: 0o700 });
    accessSync(dir, constants.W_OK | constants.X_OK);
    return true;
  } catch {
    return false;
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
