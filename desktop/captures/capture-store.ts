/*
 * Stores encrypted pictures of games, with one folder for each game. `frame` first claims its turn
 * in the game's `GameMemory`, then takes the picture, and only then enters the queue in which the
 * picture is sealed and written. Everything that changes the folder goes through this queue, while
 * `bundle` and `stats` read without waiting for it. Deleting a game also drops its memory, by
 * which a capture still in progress learns that its game is gone.
 */
import { mkdir } from 'node:fs/promises';
import { join } from 'node:path';
import type {
  CaptureBundle,
  CaptureFailure,
  CaptureFrameResult,
  CaptureStats,
} from '#shared/bridge/protocol';
import type { CaptureLabel } from '#shared/evidence/capture-labels';
import { BUNDLE_MAX_BYTES } from '#shared/evidence/limits';
import { taskQueue } from '#shared/lib/task-queue';
import type { CapturedPage, JpegOptions } from '../platform/platform';
import { gameIdFrom } from './arguments';
import { bundleFrames } from './bundle-frames';
import { currentEvidenceKey, type EvidenceKeys, type SealingKey } from './evidence-keys';
import {
  isRealFolder,
  listEntries,
  listFrameFiles,
  measureStore,
  readMeta,
  remove,
  writeFrame,
  writeMeta,
} from './game-files';
import { GameMemory } from './game-memory';
import { type Shot, sealShot, takeShot } from './picture';
import { type PurgeOptions, removeExpired } from './retention';

const GAME_MAX_FRAMES = 2000;
const STORE_MAX_GAMES = 300;
/**
 * Checked only when a game gets its folder; later frames of that game are limited by their number.
 */
const STORE_MAX_BYTES = 1024 ** 3;
const CAPTURE_TIMEOUT_MS = 10_000;

export interface CaptureStoreOptions {
  /** Must contain nothing else: `deleteAll` empties it. */
  folder: string;
  capturePage(options: JpegOptions): Promise<CapturedPage>;
  evidenceKeys: EvidenceKeys;
  now?(): number;
  captureTimeoutMs?: number;
  bundleMaxBytes?: number;
}

export interface CaptureStore {
  frame(gameId: string, label: CaptureLabel): Promise<CaptureFrameResult>;
  /** The frames of a game for a report, limited to the maximum size of a bundle. */
  bundle(gameId: string): Promise<CaptureBundle>;
  /** Sets whether the service has requested the game's frames. Returns false if the game has none. */
  markRequested(gameId: string, pending: boolean): Promise<boolean>;
  deleteGame(gameId: string): Promise<void>;
  deleteAll(): Promise<void>;
  stats(): Promise<CaptureStats>;
  purge(options: PurgeOptions): Promise<{ deleted: number }>;
}

/** A captured frame that has yet to be stored. */
interface Capture {
  gameId: string;
  gameFolder: string;
  label: CaptureLabel;
  key: SealingKey;
  shot: Shot;
  capturedAt: number;
}

const failure = (reason: CaptureFailure): CaptureFrameResult => ({ ok: false, reason });

export function createCaptureStore(options: CaptureStoreOptions): CaptureStore {
  const { folder, capturePage, evidenceKeys, now = Date.now } = options;
  const { captureTimeoutMs = CAPTURE_TIMEOUT_MS } = options;
  // The option can lower the limit but not raise it above the general maximum.
  const bundleMaxBytes = Math.min(options.bundleMaxBytes ?? BUNDLE_MAX_BYTES, BUNDLE_MAX_BYTES);
  const runSerialized = taskQueue();
  const games = new Map<string, GameMemory>();

  // Checks the id once more, so that no caller can reach a path outside the store. An invalid id
  // throws, even in `bundle`, which otherwise answers failures with an empty result.
  const folderOf = (gameId: string) => join(folder, gameIdFrom(gameId));

  function memoryOf(gameId: string): GameMemory {
    const memory = games.get(gameId) ?? new GameMemory();
    games.set(gameId, memory);
    return memory;
  }

  async function purgeNow(purgeOptions: PurgeOptions): Promise<{ deleted: number }> {
    const removed = await removeExpired(folder, now(), purgeOptions);
    for (const name of removed) games.delete(name);
    return { deleted: removed.length };
  }

  async function hasRoomForGame(firstFrameBytes: number): Promise<boolean> {
    const used = await measureStore(folder);
    // The new game isn't counted yet, so 299 stored games leave room for it and 300 don't. Its
    // first frame is already included in the bytes, so reaching the limit exactly is allowed.
    return used.games < STORE_MAX_GAMES && used.bytes + firstFrameBytes <= STORE_MAX_BYTES;
  }

  async function makeRoomForGame(firstFrameBytes: number): Promise<boolean> {
    if (await hasRoomForGame(firstFrameBytes)) return true;
    // Expired games are removed only when the room is needed, and then the store is measured
    // again.
    await purgeNow({ allowGraceExpiry: false });
    return hasRoomForGame(firstFrameBytes);
  }

  async function storeFrame(memory: GameMemory, capture: Capture): Promise<CaptureFrameResult> {
    const { gameId, gameFolder, label, key, shot, capturedAt } = capture;
    // A link or a file in place of the folder also counts as a new game, and is removed before the
    // folder is created.
    const isNewGame = !(await isRealFolder(gameFolder));
    const frames = isNewGame ? [] : await listFrameFiles(gameFolder);
    if (frames.length >= GAME_MAX_FRAMES) return failure('game-full');

    // After a restart the number follows the highest on disk: frames 0, 1 and 5 give 6, and none
    // gives 0. It must be settled before sealing, since it becomes part of the encrypted header.
    const seq = memory.nextSeq ?? (frames.at(-1)?.seq ?? -1) + 1;
    const { envelope, sha256 } = await sealShot(shot, { v: 1, gameId, seq, capturedAt, label }, key);
    if (isNewGame) {
      if (!(await makeRoomForGame(envelope.length))) return failure('storage-full');
      await remove(gameFolder);
      await mkdir(gameFolder, { recursive: true });
    }
    // Also true for an existing folder whose metadata is unreadable; `createdAt` is then the time
    // of this capture.
    if ((await readMeta(gameFolder)) === null) {
      await writeMeta(gameFolder, { v: 1, gameId, createdAt: capturedAt, pendingRequest: false });
    }
    await writeFrame(gameFolder, seq, envelope);
    // Advances only after the write has succeeded, so a failed frame leaves no gap.
    memory.nextSeq = seq + 1;
    return { ok: true, seq, sha256, capturedAt };
  }

  return {
    async frame(gameId, label) {
      const gameFolder = folderOf(gameId);
      const key = currentEvidenceKey(evidenceKeys);
      if (!key) return failure('no-key');
      const memory = memoryOf(gameId);
      // Claimed before the first `await`, so that a second call can't pass while the picture is
      // being taken.
      const releaseClaim = memory.claimFrame(label, now());
      if (!releaseClaim) return failure('throttled');
      try {
        const shot = await takeShot(capturePage, captureTimeoutMs);
        if (!shot) {
          releaseClaim();
          return failure('empty');
        }
        const capture = { gameId, gameFolder, label, key, shot, capturedAt: now() };
        // The `await` is needed: without it, an error while storing would bypass the `catch` and
        // the claim would stay.
        return await runSerialized(async () => {
          // Compares the object and not just its presence, because a frame after the deletion may
          // already have created a new memory.
          const wasDeleted = games.get(gameId) !== memory;
          return wasDeleted ? failure('error') : storeFrame(memory, capture);
        });
      } catch {
        releaseClaim();
        return failure('error');
      }
    },

    async bundle(gameId) {
      const gameFolder = folderOf(gameId);
      const nothing = { frameCount: 0, bytes: null };
      try {
        return (await isRealFolder(gameFolder))
          ? await bundleFrames(gameId, gameFolder, bundleMaxBytes)
          : nothing;
      } catch {
        return nothing;
      }
    },

    async markRequested(gameId, pendingRequest) {
      const gameFolder = folderOf(gameId);
      return runSerialized(async () => {
        const meta = (await isRealFolder(gameFolder)) ? await readMeta(gameFolder) : null;
        if (meta) await writeMeta(gameFolder, { ...meta, pendingRequest });
        return meta !== null;
      });
    },

    async deleteGame(gameId) {
      const gameFolder = folderOf(gameId);
      return runSerialized(() => {
        // Done inside the queue: frames queued earlier are written first and then removed, and
        // later ones find their memory gone.
        games.delete(gameId);
        return remove(gameFolder);
      });
    },

    deleteAll: () =>
      runSerialized(async () => {
        games.clear();
        const entries = await listEntries(folder);
        // Try to delete every entry, even if some fail.
        const outcomes = await Promise.allSettled(entries.map(({ name }) => remove(join(folder, name))));
        const failed = outcomes.find((outcome) => outcome.status === 'rejected');
        if (failed) throw failed.reason;
      }),

    stats: () => measureStore(folder),

    purge: (purgeOptions) => runSerialized(() => purgeNow(purgeOptions)),
  };
}
