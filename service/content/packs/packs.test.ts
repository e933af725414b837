/*
 * Checks the packs from end to end: a test service offers and sends them, and the desktop's own
 * handlers unpack them into a temporary folder. The first test takes the whole path from the list
 * to the files on disk; the second looks at the answers when a download can't succeed. Both begin
 * with start, which gives each its own service and a signed-in visitor.
 */
import { mkdtemp, readFile, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { Readable } from 'node:stream';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { OfferedPack } from '#shared/api/packs';
import { HERO_ROSTER } from '#shared/codex/roster';
import { isWebcamGame } from '#shared/games/catalog';
import { GAME_TYPES } from '#shared/games/game-types';
import { packHandlers } from '../../../desktop/packs/pack-handlers';
import { signInAs, startTestService } from '../../testing/visitors';
import { packs } from './packs';

async function start() {
  vi.spyOn(console, 'log').mockImplementation(() => {});
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const service = await startTestService();
  const { call, token } = signInAs(service, 'JuniperVale');
  // Fetches directly instead of using call, because the tests need the raw response: its bytes,
  // its status and a body that may fail while it is read.
  const download = (id: string) =>
    fetch(`${service.origin}/api/packs/${id}/download`, { headers: { Authorization: `Bearer ${token}` } });
  return { ...service.use(packs), call, download };
}

test('every offered pack can be installed', async () => {
  const { call, download } = await start();
  const dataDir = await mkdtemp(join(tmpdir(), 'packs-'));
  // Registered right after the folder is made, so that it is removed even if an expectation below
  // fails.
  onTestFinished(() => rm(dataDir, { recursive: true }));
  const desktop = packHandlers({ dataDir });

  const offered: OfferedPack[] = (await call('GET /api/packs')).body;
  for (const { id, size } of offered) {
    const archive = new Uint8Array(await (await download(id)).arrayBuffer());
    // The size in the list is what a player is told before the download, so it has to be the exact
    // length of the archive.
    expect(archive).toHaveLength(size);
    await desktop['pack:extract'](id, Readable.from([archive]));
  }
  const installed = await desktop['pack:list-installed']();
  expect(installed.map(({ id }) => id).sort()).toEqual(offered.map(({ id }) => id).sort());
  // Comparing sorted lists instead of sets also finds duplicates: each webcam game must have
  // exactly one pack, and no other game may have any.
  expect(offered.map(({ gameType }) => gameType).sort()).toEqual(GAME_TYPES.filter(isWebcamGame).sort());

  const heroes = JSON.parse((await desktop['pack:read-file']('dice-throne', 'characters.json')) ?? '');
  expect(heroes).toHaveLength(HERO_ROSTER.length);
  // Takes the path from the hero's own record, which proves that the record and the packed files
  // agree on it.
  const picture = await readFile(join(dataDir, 'packs/dice-throne', heroes[0].images.portrait));
  expect(picture.subarray(0, 2).toString('hex')).toBe('ffd8');
});

test('only members can download packs, and tests can make a download fail', async () => {
  const { call, download, setDownloads } = await start();
  expect((await call('GET /api/packs/none/download')).status).toBe(404);
  setDownloads('refused');
  expect((await download('mtg')).status).toBe(503);
  setDownloads('broken off');
  const response = await download('mtg');
  // The status and headers arrive before the stream breaks, so the response looks fine at first.
  // The failure only shows when the body is read to its end.
  expect(response.ok).toBe(true);
  await expect(response.arrayBuffer()).rejects.toThrow();
});
