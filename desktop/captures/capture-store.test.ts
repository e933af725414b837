/*
 * Tests the capture store against a real temporary folder, with a fake clock and fake pictures.
 * Each test gets a new folder and may change `time` and `capturePage` even after it has opened a
 * store, because the store reads both through closures. Opening a second store on the same folder
 * stands for a restart: the files remain, but what was held in memory is gone. Frames are sealed
 * for a test recipient, whose private key lets a test open them again.
 */
import { mkdir, mkdtemp, readdir, readFile, rm, stat, symlink, truncate, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, describe, expect, test } from 'vitest';
import { parseContainer } from '#shared/evidence/bundle';
import { sha256Hex } from '#shared/evidence/crypto';
import { encodeFrameEnvelope } from '#shared/evidence/frame-envelope';
import { decodeFramePlaintext } from '#shared/evidence/frame-plaintext';
import { openFrame } from '#shared/evidence/seal';
import { testRecipient } from '#shared/evidence/testing/recipient';
import { DAY_MS } from '#shared/lib/dates';
import type { CapturedPage, JpegOptions } from '../platform/platform';
import { type CaptureStoreOptions, createCaptureStore } from './capture-store';
import { evidenceKeysOf } from './evidence-keys';

/**
 * The capital A reveals any change to the case of the id on its way into the metadata, a frame's
 * header or a bundle.
 */
const GAME = '0A1b2c3d-0000-4000-8000-00000000abcd';
const OTHER_GAME = '11111111-0000-4000-8000-000000000000';

const recipient = await testRecipient();
const evidenceKeys = await evidenceKeysOf(Buffer.from(recipient.publicKey).toString('base64'));

/**
 * The three bytes with which a JPEG file begins, then zeros. The result is 3 bytes longer than
 * `length`: `jpegOf(10)` has 13.
 */
const jpegOf = (length: number) => Buffer.concat([Buffer.of(0xff, 0xd8, 0xff), Buffer.alloc(length)]);
const page = (encode: (options: JpegOptions) => Uint8Array): CapturedPage => ({
  isEmpty: false,
  toJpeg: async (options) => encode(options),
});
const jpeg = jpegOf(10);

let folder: string;
let time: number;
let capturePage: CaptureStoreOptions['capturePage'];

const openStore = (options?: Partial<CaptureStoreOptions>) =>
  createCaptureStore({
    folder,
    evidenceKeys,
    now: () => time,
    // Looks the variable up at each capture. Passing `capturePage` itself would fix the function
    // that was set when the store was opened.
    capturePage: (jpegOptions) => capturePage(jpegOptions),
    ...options,
  });

beforeEach(async () => {
  // Only the parent folder is created, so the store also has to cope with a folder of its own that
  // doesn't exist yet.
  folder = join(await mkdtemp(join(tmpdir(), 'captures-')), 'captures');
  time = 1_700_000_000_000;
  capturePage = async () => page(() => jpeg);
});
afterEach(() => rm(join(folder, '..'), { recursive: true }));

/**
 * The default metadata takes `time` at the moment of the call, so such a game is brand new and
 * doesn't expire.
 */
async function addGame(gameId: string, meta: object = { v: 1, gameId, createdAt: time }) {
  await mkdir(join(folder, gameId), { recursive: true });
  await writeFile(join(folder, gameId, 'meta.json'), JSON.stringify(meta));
}

const readMeta = async (gameId: string) =>
  JSON.parse(await readFile(join(folder, gameId, 'meta.json'), 'utf8'));

describe('frame', () => {
  test('encrypts each picture into a file that only its owner may read', async () => {
    const store = openStore();
    const sha256 = await sha256Hex(jpeg);
    expect(await store.frame(GAME, 'start')).toEqual({ ok: true, seq: 0, sha256, capturedAt: time });
    // Accepted although the clock hasn't moved since the 'start' frame: that one doesn't use up
    // the interval of periodic frames.
    expect(await store.frame(GAME, 'auto')).toMatchObject({ ok: true, seq: 1 });

    expect(await readdir(join(folder, GAME))).toEqual(['0.qlev', '1.qlev', 'meta.json']);
    expect(await readMeta(GAME)).toEqual({ v: 1, gameId: GAME, createdAt: time, pendingRequest: false });
    for (const name of await readdir(join(folder, GAME))) {
      // The mask removes the file type from the mode and leaves the permissions. The loop covers
      // `meta.json` as well as the frames.
      expect((await stat(join(folder, GAME, name))).mode & 0o777).toBe(0o600);
    }
    const plaintext = await openFrame(recipient, await readFile(join(folder, GAME, '1.qlev')));
    expect(decodeFramePlaintext(plaintext)).toEqual({
      ok: true,
      value: {
        header: { v: 1, gameId: GAME, seq: 1, capturedAt: time, label: 'auto' },
        jpeg: new Uint8Array(jpeg),
      },
    });
  });

  test('limits periodic frames and frames of events separately', async () => {
    const store = openStore();
    const throttled = { ok: false, reason: 'throttled' };
    const start = time;
    // Times count from the start, not from the previous row. The report at 49,000 blocks the
    // cutfeed 4,999 ms later, but not the one after 5,000 ms, while periodic frames depend only on
    // the first 'auto'. The last row sets the clock back by an hour, which must not block frames
    // until the old time is reached again.
    for (const { after, label, expected } of [
      { after: 0, label: 'auto', expected: { ok: true } },
      { after: 49_000, label: 'auto', expected: throttled },
      { after: 49_000, label: 'report', expected: { ok: true } },
      { after: 53_999, label: 'cutfeed', expected: throttled },
      { after: 54_000, label: 'cutfeed', expected: { ok: true } },
      { after: 54_000, label: 'auto', expected: { ok: true } },
      { after: -3_600_000, label: 'auto', expected: { ok: true } },
    ] as const) {
      time = start + after;
      expect(await store.frame(GAME, label), `${label} after ${after} ms`).toMatchObject(expected);
    }
  });

  test.each<{ reason: string; capture: CaptureStoreOptions['capturePage'] }>([
    { reason: 'empty', capture: async () => ({ ...page(() => jpeg), isEmpty: true }) },
    { reason: 'error', capture: () => Promise.reject(new Error('no window')) },
    { reason: 'error', capture: () => new Promise(() => {}) },
    { reason: 'error', capture: async () => ({ isEmpty: false, toJpeg: () => new Promise(() => {}) }) },
    { reason: 'error', capture: async () => page(() => jpegOf(1_048_576)) },
  ])('a capture that fails with "$reason" may be tried again at once', async ({ reason, capture }) => {
    // Two of the captures never settle, so without a short limit each would wait for the default
    // of 10 seconds.
    const store = openStore({ captureTimeoutMs: 1 });
    capturePage = capture;
    expect(await store.frame(GAME, 'auto')).toEqual({ ok: false, reason });
    // A failed capture must not leave an empty game folder behind, as that would count as a game.
    expect(await store.stats()).toEqual({ games: 0, bytes: 0 });
    capturePage = async () => page(() => jpeg);
    // The clock stands still, so this succeeds only if the failure gave back its claim on the
    // interval. The number 0 is still free, too.
    expect(await store.frame(GAME, 'auto')).toMatchObject({ ok: true, seq: 0 });
  });

  test('reduces the quality of a picture that is too large', async () => {
    // At quality 60 the picture has 1,048,579 bytes, which is too large. The hash below shows that
    // the smaller picture from a later attempt was stored.
    capturePage = async () => page(({ quality }) => (quality === 60 ? jpegOf(1_048_576) : jpeg));
    expect(await openStore().frame(GAME, 'auto')).toMatchObject({ ok: true, sha256: await sha256Hex(jpeg) });
  });

  test('stores nothing without a valid public key', async () => {
    const store = openStore({ evidenceKeys: { ...evidenceKeys, current: '0000000000000000' } });
    expect(await store.frame(GAME, 'auto')).toEqual({ ok: false, reason: 'no-key' });
  });

  test('continues the frame numbers after a restart and after a failed write', async () => {
    await openStore().frame(GAME, 'start');
    const store = openStore();
    // The new store has no number in memory and continues after the highest one on disk, which is
    // 0.
    expect(await store.frame(GAME, 'auto')).toMatchObject({ seq: 1 });
    const inTheWay = join(folder, GAME, '2.qlev');
    // A folder with the name of the next frame makes the write fail. The number isn't used up by
    // this, so the retry below gets 2 again.
    await mkdir(inTheWay);
    expect(await store.frame(GAME, 'end')).toEqual({ ok: false, reason: 'error' });
    await rm(inTheWay, { recursive: true });
    expect(await store.frame(GAME, 'end')).toMatchObject({ seq: 2 });
  });

  test('refuses frames of a game with the maximum number, and the refused frame counts for the interval', async () => {
    await addGame(GAME);
    const names = Array.from({ length: 2000 }, (_, seq) => join(folder, GAME, `${seq}.qlev`));
    // Empty files are enough, because the store counts frames by their names and doesn't open
    // them.
    await Promise.all(names.map((name) => writeFile(name, '')));
    const store = openStore();
    expect(await store.frame(GAME, 'auto')).toEqual({ ok: false, reason: 'game-full' });
    // Unlike a failed capture, the refusal keeps its claim. Otherwise a full game would have a
    // picture taken for nothing at each attempt.
    expect(await store.frame(GAME, 'auto')).toEqual({ ok: false, reason: 'throttled' });
  });

  test.each([
    {
      limit: 'games',
      fill: async () => {
        // Adds 299 games, from 100 to 398. Together with `OTHER_GAME` that makes 300, the maximum.
        for (let game = 100; game < 399; game++) await addGame(`${game}`);
      },
    },
    {
      limit: 'bytes',
      fill: async () => {
        await writeFile(join(folder, OTHER_GAME, '0.qlev'), '');
        // Only sets the length of the file, so the store appears to hold its full 1 GiB without
        // that much being written.
        await truncate(join(folder, OTHER_GAME, '0.qlev'), 1024 ** 3);
      },
    },
  ])('a store with too many $limit refuses new games until an old one expires', async ({ fill }) => {
    await addGame(OTHER_GAME);
    await fill();
    const store = openStore();
    expect(await store.frame(GAME, 'start')).toEqual({ ok: false, reason: 'storage-full' });
    // Room is checked before the folder is created, so a refused game leaves no trace.
    expect(await readdir(folder)).not.toContain(GAME);
    // Makes the game 40 days old, with no pending request that could keep it. The next frame then
    // finds the store full, purges this game and fits.
    await addGame(OTHER_GAME, { v: 1, createdAt: time - 40 * DAY_MS });
    expect(await store.frame(GAME, 'auto')).toMatchObject({ ok: true });
    expect(await readdir(folder)).not.toContain(OTHER_GAME);
  });

  test.each(['deleteGame', 'deleteAll'] as const)(
    '%s discards a capture that is in progress',
    async (deletion) => {
      const store = openStore();
      // The deletion finishes while the picture is being taken, before the frame is queued for
      // storing. The store must notice that the game was forgotten meanwhile instead of creating
      // its folder again.
      capturePage = async () => {
        await store[deletion](GAME);
        return page(() => jpeg);
      };
      expect(await store.frame(GAME, 'auto')).toEqual({ ok: false, reason: 'error' });
      expect(await store.stats()).toEqual({ games: 0, bytes: 0 });
    },
  );
});

describe('bundle', () => {
  // Builds an envelope of exactly `length` bytes: the three fields before the content take 52, and
  // the encoder adds 9 of its own, 61 in all.
  const envelopeOf = (length: number) =>
    encodeFrameEnvelope(
      new Uint8Array(8),
      new Uint8Array(32),
      new Uint8Array(12),
      new Uint8Array(length - 61),
    );

  /** Stores frames of different sizes: 100 bytes for seq 0, 101 for seq 1 and so on. */
  async function addFrames(count: number) {
    await addGame(GAME);
    for (let seq = 0; seq < count; seq++) {
      await writeFile(join(folder, GAME, `${seq}.qlev`), envelopeOf(100 + seq));
    }
  }

  async function bundledSeqs(options?: Partial<CaptureStoreOptions>) {
    const { frameCount, bytes } = await openStore(options).bundle(GAME);
    const bundle = parseContainer(bytes);
    if (!bundle.ok) throw new Error(bundle.error);
    expect(bundle.value.gameId).toBe(GAME);
    expect(bundle.value.frames).toHaveLength(frameCount);
    // The sizes from `addFrames` identify the frames: one of 131 bytes is seq 31.
    return bundle.value.frames.map((frame) => frame.length - 100);
  }

  test('contains the first and the newest frames of a long game', async () => {
    await addFrames(150);
    // Of 150 frames 120 fit: seq 0 and the newest 119, which are 31 to 149.
    expect(await bundledSeqs()).toEqual([0, ...Array.from({ length: 119 }, (_, index) => 31 + index)]);
  });

  test('leaves out the oldest frames after the first if the bundle would be too large', async () => {
    await addFrames(5);
    // The limit is the 64 bytes allowed for the header plus seq 0, 3 and 4, each with 4 bytes for
    // its length. All five frames need 594 bytes, without seq 1 it is 489, and without seq 2
    // exactly the permitted 383.
    expect(await bundledSeqs({ bundleMaxBytes: 64 + 104 + 107 + 108 })).toEqual([0, 3, 4]);
  });

  test('leaves out invalid files', async () => {
    await addFrames(2);
    await writeFile(join(folder, GAME, '2.qlev'), 'damaged');
    // The link leads to a valid frame, but only regular files are accepted. The `.tmp` file below
    // is valid as well and is left out for its name.
    await symlink(join(folder, GAME, '0.qlev'), join(folder, GAME, '3.qlev'));
    await writeFile(join(folder, GAME, '4.qlev.tmp'), envelopeOf(104));
    expect(await bundledSeqs()).toEqual([0, 1]);
  });

  test('is empty for an unknown game', async () => {
    await addFrames(1);
    // The id leads to a real game through a link, which must count as no game at all.
    await symlink(join(folder, GAME), join(folder, OTHER_GAME));
    expect(await openStore().bundle(OTHER_GAME)).toEqual({ frameCount: 0, bytes: null });
  });
});

test('markRequested changes only `pendingRequest`', async () => {
  const store = openStore();
  // `note` disappears because reading the metadata keeps only the known fields, and these are what
  // is written back.
  await addGame(GAME, { v: 1, gameId: GAME, createdAt: 5, pendingRequest: false, note: 'dropped' });
  expect(await store.markRequested(GAME, true)).toBe(true);
  expect(await readMeta(GAME)).toEqual({ v: 1, gameId: GAME, createdAt: 5, pendingRequest: true });

  // Metadata of another version is treated as missing, so there is nothing to mark.
  await addGame(OTHER_GAME, { v: 2 });
  expect(await store.markRequested(OTHER_GAME, true)).toBe(false);
  expect(await store.markRequested('22222222-0000-4000-8000-000000000000', true)).toBe(false);
});

test('deleteAll also removes unknown files', async () => {
  const store = openStore();
  // The folder doesn't exist at this point, which must not be an error.
  await store.deleteAll();
  await store.frame(GAME, 'start');
  await writeFile(join(folder, 'note.txt'), '');
  const { size } = await stat(join(folder, GAME, '0.qlev'));
  const meta = await stat(join(folder, GAME, 'meta.json'));
  // The metadata counts towards the size, but `note.txt` doesn't, as it lies outside the game
  // folders.
  expect(await store.stats()).toEqual({ games: 1, bytes: size + meta.size });
  await store.deleteAll();
  expect(await readdir(folder)).toEqual([]);
});
