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

/** Defined in the page by `table.ts`; use it only inside `page.evaluate`. */
declare const table: Table;

const ROOM = 'ATTIC';

export interface Seat extends RunningApplication {
  playerId: string;
  /** The player's connection to the service, which a test can interrupt. */
  line: Awaited<ReturnType<typeof serviceLine>>;
  /** Joins the match with test pictures as cameras. */
  sitDown(): Promise<void>;
  /** Joins the match like another client of the service, without using the media code of this one. */
  sitElsewhere(): Promise<void>;
  /** Joins the match as its observing host. */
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

/**
 * Prepares a match between two players with a host. Each of them gets an installation that shows the test page
 * `index.html`.
 */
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
    /** Starts another installation for the second player. */
    startElsewhere: async () => (await place(second.player.displayName, true)).start(),
    startHost: host.start,
  };
}
