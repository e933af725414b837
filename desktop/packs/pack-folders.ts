import { existsSync, readdirSync, renameSync } from 'node:fs';
import { mkdir, rm, rmdir } from 'node:fs/promises';
import { join } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import { taskQueue } from '#shared/lib/task-queue';

/** Removing or renaming may fail while a page or a virus scanner has a file open, so it is tried again. */
const RETRIES = 3;
const RETRY_MS = 200;
const PATIENT_REMOVAL = { recursive: true, force: true, maxRetries: RETRIES, retryDelay: RETRY_MS };

async function patiently(move: () => void): Promise<void> {
  for (let retries = RETRIES; ; retries--) {
    try {
      return move();
    } catch (error) {
      if (retries === 0) throw error;
      await wait(RETRY_MS);
    }
  }
}

function namesIn(dir: string): string[] {
  try {
    return readdirSync(dir);
  } catch {
    return [];
  }
}

/**
 * The folders of the installed packs. Each pack is replaced as a whole: if the application is killed at any time,
 * either its old or its new version is complete.
 */
export class PackFolders {
  readonly #packsDir: string;
  /** Pack id → queue that runs the changes of this pack one after the other. */
  readonly #queues = new Map<string, ReturnType<typeof taskQueue>>();

  constructor(packsDir: string) {
    this.#packsDir = packsDir;
    for (const name of namesIn(packsDir).filter((name) => name.startsWith('.'))) {
      const packId = name.slice(1);
      try {
        this.#putBack(packId);
      } catch (error) {
        console.error(`[pack] could not put ${packId} back:`, error);
      }
      // Every change first removes the leftovers of an interrupted one, so this one has nothing else to do.
      this.#change(packId, async () => {}).catch(() => {});
    }
  }

  folderOf(packId: string): string {
    return join(this.#packsDir, packId);
  }

  /** Installs the folder that `make` returns. `make` gets an empty temporary folder to create it in. */
  replace(packId: string, make: (workshop: string) => Promise<string>): Promise<void> {
    return this.#change(packId, async (workshop) => {
      await mkdir(workshop, { recursive: true });
      const made = await make(workshop);
      await patiently(() => this.#swap(packId, made));
    });
  }

  remove(packId: string): Promise<void> {
    return this.#change(packId, async (workshop) => {
      const folder = this.folderOf(packId);
      if (!existsSync(folder)) return;
      try {
        await mkdir(workshop);
      } catch {
        // On a full disk no folder can be created. Delete directly then, which frees space.
        return rm(folder, PATIENT_REMOVAL);
      }
      await patiently(() => renameSync(folder, join(workshop, 'removed')));
    });
  }

  /** Removes all packs, including those whose installation is still running. */
  async removeAll(): Promise<void> {
    const names = namesIn(this.#packsDir).map((name) => name.replace(/^\./, ''));
    await Promise.all([...new Set([...names, ...this.#queues.keys()])].map((packId) => this.remove(packId)));
    await rmdir(this.#packsDir).catch(() => {
      // The folder doesn't exist, or a pack has been installed meanwhile.
    });
  }

  /**
   * A temporary folder for changes of a pack. Its leading dot makes the name invalid as a pack id, so it is never
   * listed or served.
   */
  #workshopOf(packId: string): string {
    return join(this.#packsDir, `.${packId}`);
  }

  /** Where the installed version is kept while the new one is moved into its place. */
  #formerOf(packId: string): string {
    return join(this.#workshopOf(packId), 'former');
  }

  #change(packId: string, work: (workshop: string) => Promise<void>): Promise<void> {
    const inTurn = this.#queues.get(packId) ?? taskQueue();
    this.#queues.set(packId, inTurn);
    return inTurn(async () => {
      const workshop = this.#workshopOf(packId);
      await this.#clearWorkshop(packId);
      try {
        await work(workshop);
      } finally {
        await this.#clearWorkshop(packId).catch(() => {
          // Files that are still open are removed with the next change.
        });
      }
    });
  }

  async #clearWorkshop(packId: string): Promise<void> {
    this.#putBack(packId);
    await rm(this.#workshopOf(packId), PATIENT_REMOVAL);
  }

  /** Synchronous, so that nothing in this process can interrupt it between the two renames. */
  #swap(packId: string, made: string): void {
    const folder = this.folderOf(packId);
    if (existsSync(folder)) renameSync(folder, this.#formerOf(packId));
    try {
      renameSync(made, folder);
    } catch (error) {
      this.#putBack(packId);
      throw error;
    }
  }

  /** Restores the previous version if a swap was interrupted. */
  #putBack(packId: string): void {
    const [folder, former] = [this.folderOf(packId), this.#formerOf(packId)];
    if (!existsSync(folder) && existsSync(former)) renameSync(former, folder);
  }
}
