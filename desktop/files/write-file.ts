import { renameSync, rmSync, writeFileSync } from 'node:fs';
import { rename, rm, writeFile } from 'node:fs/promises';

export interface WriteOptions {
  /** Permission bits of the new file. */
  mode?: number;
}

const temporaryName = (path: string) => `${path}.tmp`;

/**
 * Writes a temporary file and renames it, so that readers see either the old or the new content, never a part of it. On
 * an error the temporary file is removed.
 */
export async function replaceFile(
  path: string,
  content: string | Uint8Array,
  options?: WriteOptions,
): Promise<void> {
  const temporary = temporaryName(path);
  try {
    await writeFile(temporary, content, options);
    await rename(temporary, path);
  } catch (error) {
    await rm(temporary, { force: true }).catch(() => {});
    throw error;
  }
}

/** The synchronous version of `replaceFile`, for small state files that must be written before the process exits. */
export function replaceFileSync(path: string, content: string | Uint8Array, options?: WriteOptions): void {
  const temporary = temporaryName(path);
  try {
    writeFileSync(temporary, content, options);
    renameSync(temporary, path);
  } catch (error) {
    try {
      rmSync(temporary, { force: true });
    } catch {
      // Ignored: the first error is the one to throw.
    }
    throw error;
  }
}
