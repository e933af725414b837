import { cpSync, mkdtempSync } from 'node:fs';
import { rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { build } from 'vite';
import { onTestFinished } from 'vitest';
import { SAFETY_CAPTURE_CONSENT_VERSION } from '#shared/evidence/consent';
import { setPageOrigin } from '../../scripts/page-origin.mjs';
import { gameRooms } from '../../service/rooms/game-rooms';
import type { LocalService } from '../../service/service';
import { signInAs } from '../../service/testing/visitors';
import { install, type RunningApplication } from '../application';
import { fakeCameras } from '../fake-cameras';
import { serviceLine } from './service-line';
import type { Table } from './table';

/** In the page. */
declare const table: Table;

const ROOM = 'ATTIC';

export interface Seat extends RunningApplication {
  playerId: string;
  /** The player's own line to the service. */
  line: Awaited<ReturnType<typeof serviceLine>>;
  /** Takes the player's place at the table, with cameras that show test pictures. */
  sitDown(): Promise<void>;
  /** The same as a player of another surface, who has none of the desktop's code. */
  sitElsewhere(): Promise<void>;
  /** Looks on instead. */
  watch(): Promise<void>;
}

async function buildPage(outDir: string): Promise<void> {
  await build({
    configFile: join(import.meta.dirname, '../../vite.config.ts'),
    root: import.meta.dirname,
    logLevel: 'warn',
    build: { outDir, emptyOutDir: true },
  });
}

/** Installations that show the test page, and a room for their players: two of them play, and one hosts the match. */
export async function layTable(service: LocalService) {
  const folder = mkdtempSync(join(tmpdir(), 'quillmoor-table-'));
  onTestFinished(() => rm(folder, { recursive: true }));
  await buildPage(join(folder, 'page'));
  const cameras = fakeCameras(4);

  const place = async (username: string, isPolite: boolean) => {
    const { account, player, token } = signInAs(service, username);
    account.safetyCaptureConsentVersion = SAFETY_CAPTURE_CONSENT_VERSION;
    const line = await serviceLine(service.origin);
    const installation = install(line.origin);
    const pageDir = join(installation.buildDir, 'page');
    cpSync(join(folder, 'page'), pageDir, { recursive: true });
    setPageOrigin(join(pageDir, 'index.html'), line.origin);

    const start = async (): Promise<Seat> => {
      const application = await installation.start(cameras);
      const { page } = application;
      const seat = { token, playerId: player.id, roomCode: ROOM, isPolite };
      return {
        ...application,
        playerId: player.id,
        line,
        sitDown: () => page.evaluate((seat) => table.sitDown(seat), seat),
        sitElsewhere: () => page.evaluate((seat) => table.sitElsewhere(seat), seat),
        watch: () => page.evaluate((seat) => table.watch(seat), seat),
      };
    };
    return { player, start };
  };

  const first = await place('JuniperVale', false);
  const second = await place('NewtAtDawn', true);
  const host = await place('MarloTinderbox', true);
  service.use(gameRooms).open({ code: ROOM, players: [first.player, second.player], host: host.player });
  return {
    start: () => Promise.all([first.start(), second.start()]),
    /** The second player once more, on another device. */
    startElsewhere: async () => (await place(second.player.displayName, true)).start(),
    startHost: host.start,
  };
}
