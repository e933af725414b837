import { renameSync, rmSync, writeFileSync } from 'node:fs';
import { rename, rm, writeFile } from 'node:fs/promises';

export interface WriteOptions {
  /** Permission bits of the new file. */
  mode?: number;
}

const temporaryName = (path: string) => `${path}.tmp`;

/**
 * Writes beside the file and moves the result over it, so that whoever reads it finds the old content or the new,
 * never half of it. The first error is thrown, with nothing left behind.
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

/** `replaceFile` for the small state files that are written while the process ends or a request waits. */
export function replaceFileSync(path: string, content: string | Uint8Array, options?: WriteOptions): void {
  const temporary = temporaryName(path);
  try {
    writeFileSync(temporary, content, options);
    renameSync(temporary, path);
  } catch (error) {
    try {
      rmSync(temporary, { force: true });
    } catch {
      // The first error says more.
    }
    throw error;
  }
}
