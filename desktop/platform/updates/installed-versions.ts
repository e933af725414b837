import { appendFileSync, existsSync, readdirSync, rmSync, statSync } from 'node:fs';
import { rename, rm, writeFile } from 'node:fs/promises';
import { join } from 'node:path';

/** Starts that a new version gets to show its window; one may fail because the user ended it too soon. */
const TRIALS = 2;

export function isVersion(text: string): boolean {
  return /^\d+\.\d+\.\d+$/.test(text);
}

export function isNewer(version: string, than: string): boolean {
  return version.localeCompare(than, 'en', { numeric: true }) > 0;
}

/** The versions that updates have brought, each in a folder of its own beside the one that was installed first. */
export interface InstalledVersions {
  /** Whether the version is there for the next start, or was given up because it never showed its window. */
  state(version: string): 'missing' | 'ready' | 'failed';
  /** Adds a version whole: `unpack` fills a folder that counts only when it has succeeded. */
  add(version: string, unpack: (dir: string) => Promise<void>): Promise<void>;
  /** Folder of the newest version above the running one that is ready. Counts as one of its trials. */
  tryNewer(running: string): string | null;
  /** Takes the running version for good, because it has shown its window, and removes those before it. */
  keep(running: string): void;
}

export function installedVersions(root: string): InstalledVersions {
  const trialsFile = (version: string) => join(root, version, 'trials');

  function state(version: string) {
    if (!existsSync(join(root, version))) return 'missing';
    const trials = statSync(trialsFile(version), { throwIfNoEntry: false })?.size ?? 0;
    return trials < TRIALS ? 'ready' : 'failed';
  }

  function list(): string[] {
    return existsSync(root) ? readdirSync(root).filter(isVersion) : [];
  }

  return {
    state,

    async add(version, unpack) {
      const unfinished = join(root, `${version}.tmp`);
      await rm(unfinished, { recursive: true, force: true });
      await unpack(unfinished);
      // Node takes a lone .js file for an old script unless the folder says otherwise.
      await writeFile(join(unfinished, 'package.json'), '{"type":"module"}');
      await rename(unfinished, join(root, version));
    },

    tryNewer(running) {
      const [newest] = list()
        .filter((version) => isNewer(version, running) && state(version) === 'ready')
        .sort((a, b) => (isNewer(a, b) ? -1 : 1));
      if (newest === undefined) return null;
      appendFileSync(trialsFile(newest), '.');
      return join(root, newest);
    },

    keep(running) {
      rmSync(trialsFile(running), { force: true });
      for (const version of list()) {
        if (isNewer(running, version)) rmSync(join(root, version), { recursive: true, force: true });
      }
    },
  };
}
