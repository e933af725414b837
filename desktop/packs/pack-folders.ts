import { existsSync, readdirSync, renameSync } from 'node:fs';
import { mkdir, rm, rmdir } from 'node:fs/promises';
import { join } from 'node:path';
import { setTimeout as wait } from 'node:timers/promises';
import { taskQueue } from '#shared/lib/task-queue';

/** Files may be held open for a moment by a page that shows them or by a virus scanner. */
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
 * The folders of the installed packs. A pack comes, changes and goes as a whole: whoever looks, and whenever the
 * application is killed, it is there in its old version or in the new one.
 */
export class PackFolders {
  readonly #packsDir: string;
  /** Each pack's changes are made one after the other, in the order in which they were asked for. */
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
      // An empty change removes what an interrupted one has left.
      this.#change(packId, async () => {}).catch(() => {});
    }
  }

  folderOf(packId: string): string {
    return join(this.#packsDir, packId);
  }

  /** Puts the folder in place that `make` answers, which has an empty one to work in. */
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
        // A full disk has no room for another folder, and this is what makes some.
        return rm(folder, PATIENT_REMOVAL);
      }
      await patiently(() => renameSync(folder, join(workshop, 'removed')));
    });
  }

  /** Removes every pack, and those that are just being installed. */
  async removeAll(): Promise<void> {
    const names = namesIn(this.#packsDir).map((name) => name.replace(/^\./, ''));
    await Promise.all([...new Set([...names, ...this.#queues.keys()])].map((packId) => this.remove(packId)));
    await rmdir(this.#packsDir).catch(() => {
      // There was none, or a pack has come since.
    });
  }

  /** Where the next version is made. The name is no pack id: nothing in there is listed or served. */
  #workshopOf(packId: string): string {
    return join(this.#packsDir, `.${packId}`);
  }

  /** Where the installed version waits while the next one takes its place. */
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
          // What is still held open goes with the next change.
        });
      }
    });
  }

  async #clearWorkshop(packId: string): Promise<void> {
    this.#putBack(packId);
    await rm(this.#workshopOf(packId), PATIENT_REMOVAL);
  }

  /** Nothing else happens in this process between the two moves, not even its end. */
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

  /** Undoes a swap that was cut short. */
  #putBack(packId: string): void {
    const [folder, former] = [this.folderOf(packId), this.#formerOf(packId)];
    if (!existsSync(folder) && existsSync(former)) renameSync(former, folder);
  }
}
