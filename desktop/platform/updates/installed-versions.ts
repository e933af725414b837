import { appendFileSync, existsSync, readdirSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { rename, rm, writeFile } from 'node:fs/promises';
import { join } from 'node:path';

/**
 * How often a new version is started before it is given up because it never showed its window. More than once, because
 * the user may have quit too early.
 */
const TRIALS = 2;
/** The same for a version that has worked before. Its files may have been damaged since. */
const TRIALS_ONCE_PROVEN = 5;
const UNFINISHED = '.tmp';

export function isVersion(text: string): boolean {
  return /^\d+\.\d+\.\d+$/.test(text);
}

export function isNewer(version: string, than: string): boolean {
  return version.localeCompare(than, 'en', { numeric: true }) > 0;
}

/** The downloaded versions, each in its own folder. The originally installed version isn't among them. */
export interface InstalledVersions {
  /** "failed" means that the version was started several times and never showed its window. */
  state(version: string): 'missing' | 'ready' | 'failed';
  /** Adds a version. `unpack` writes to a temporary folder, which is only used if it succeeds. */
  add(version: string, unpack: (dir: string) => Promise<void>): Promise<void>;
  /**
   * Returns the folder of the newest version above the running one that isn't "failed", and counts this as an attempt
   * to start it.
   */
  tryNewer(running: string): string | null;
  /** To be called when the running version has shown its window: marks it as working and removes older ones. */
  keep(running: string): void;
}

export function installedVersions(root: string): InstalledVersions {
  const trialsFile = (version: string) => join(root, version, 'trials');
  /** This file marks a version that has shown its window. */
  const proofOf = (version: string) => join(root, version, 'has-worked');
  const isProven = (version: string) => existsSync(proofOf(version));

  function state(version: string) {
    if (!existsSync(join(root, version))) return 'missing';
    const trials = statSync(trialsFile(version), { throwIfNoEntry: false })?.size ?? 0;
    return trials < (isProven(version) ? TRIALS_ONCE_PROVEN : TRIALS) ? 'ready' : 'failed';
  }

  /**
   * Counts an attempt to start a version. If that can't be stored, e.g. on a full disk, a new version isn't started: it
   * might fail for ever.
   */
  function mayTry(version: string): boolean {
    try {
      appendFileSync(trialsFile(version), '.');
      return true;
    } catch (error) {
      if (isProven(version)) return true;
      console.error(`[updater] the attempt to start ${version} could not be stored:`, error);
      return false;
    }
  }

  /** Returns no names if the folder is missing or unreadable: the originally installed version works without it. */
  function names(): string[] {
    try {
      return readdirSync(root);
    } catch {
      return [];
    }
  }

  /** Removes versions that were not unpacked completely, e.g. because the application was closed. */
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
        // Without this, Node would treat the .js files as CommonJS.
        await writeFile(join(unfinished, 'package.json'), '{"type":"module"}');
        await rename(unfinished, join(root, version));
      } catch (error) {
        // The disk may be full, so free the space.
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
        // Written last, because removing old versions may have freed the space for it.
        if (existsSync(join(root, running))) writeFileSync(proofOf(running), '');
      } catch (error) {
        console.error('[updater] the running version could not be marked as working:', error);
      }
    },
  };
}
