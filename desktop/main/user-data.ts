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

/** Creates the folder if it isn't there. */
export function isWritable(dataDir: string): boolean {
  try {
    mkdirSync(dataDir, { recursive: true });
    accessSync(dataDir, constants.W_OK);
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
