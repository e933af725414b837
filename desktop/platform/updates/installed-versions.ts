import { appendFileSync, existsSync, readdirSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { rename, rm, writeFile } from 'node:fs/promises';
import { join } from 'node:path';

/** Starts that a new version gets to show its window; one may fail because the user ended it too soon. */
const TRIALS = 2;
/** The same for one that has shown it before: it may have been damaged since. */
const TRIALS_ONCE_PROVEN = 5;
const UNFINISHED = '.tmp';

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
  /** Stands in the folder of a version that has shown its window once. */
  const proofOf = (version: string) => join(root, version, 'has-worked');
  const isProven = (version: string) => existsSync(proofOf(version));

  function state(version: string) {
    if (!existsSync(join(root, version))) return 'missing';
    const trials = statSync(trialsFile(version), { throwIfNoEntry: false })?.size ?? 0;
    return trials < (isProven(version) ? TRIALS_ONCE_PROVEN : TRIALS) ? 'ready' : 'failed';
  }

  /** When the trial can't be written down, as on a full disk, a new version that fails would be tried for ever. */
  function mayTry(version: string): boolean {
    try {
      appendFileSync(trialsFile(version), '.');
      return true;
    } catch (error) {
      if (isProven(version)) return true;
      console.error(`[updater] ${version} can't be tried:`, error);
      return false;
    }
  }

  /** None where the folder is missing or can't be read: the version that was installed first needs none of them. */
  function names(): string[] {
    try {
      return readdirSync(root);
    } catch {
      return [];
    }
  }

  /** What a version left that was not unpacked whole, as when the application ended meanwhile. */
  async function removeUnfinished(): Promise<void> {
    for (const name of names()) {
      if (name.endsWith(UNFINISHED))
        await rm(join(root, name), { recursive: true, force: true }).catch(() => {});
    }
  }

  return {
    state,

    async add(version, unpack) {
      const unfinished = join(root, `${version}${UNFINISHED}`);
      await removeUnfinished();
      try {
        await unpack(unfinished);
        // Node takes a lone .js file for an old script unless the folder says otherwise.
        await writeFile(join(unfinished, 'package.json'), '{"type":"module"}');
        await rename(unfinished, join(root, version));
      } catch (error) {
        // A full disk would stay full.
        await removeUnfinished();
        throw error;
      }
    },

    tryNewer(running) {
      const newest = names()
        .filter((name) => isVersion(name) && isNewer(name, running) && state(name) === 'ready')
        .sort((a, b) => (isNewer(a, b) ? -1 : 1))
        .find(mayTry);
      return newest === undefined ? null : join(root, newest);
    },

    keep(running) {
      try {
        rmSync(trialsFile(running), { force: true });
        for (const version of names()) {
          if (isVersion(version) && isNewer(running, version))
            rmSync(join(root, version), { recursive: true, force: true });
        }
        // On a full disk there is room for it now.
        if (existsSync(join(root, running))) writeFileSync(proofOf(running), '');
      } catch (error) {
        console.error('[updater] the running version was not noted:', error);
      }
    },
  };
}
