/*
 * Measures a video call between two players: the time to the first picture, the recovery after an
 * outage, and the CPU load compared with a bare call. Each round first runs the real call through
 * all three steps and quits it, then starts new seats for the bare call, so that the two loads
 * don't mix. The service and the cuttable path are shared by all rounds, so each round has to
 * restore both.
 */
import { setTimeout as wait } from 'node:timers/promises';
import { cuttablePath } from '../e2e/table/cuttable-path';
import { layTable, type Seat } from '../e2e/table/lay-table';
import type { Table } from '../e2e/table/table';
import type { Measurement } from './measurement';

/** Exists only in the page. */
declare const table: Table;

const OUTAGE_MS = 20_000;
/** The start of a call uses more CPU than the rest. */
const SETTLED_MS = 5000;
const WATCHED_MS = 5000;

type Seats = readonly [Seat, Seat];

/** The time at which both players see the other's board move, after `moment`. Both in milliseconds since the epoch. */
async function bothSeeAfter(seats: Seats, moment: number): Promise<number> {
  const drawn = seats.map(({ page }) => page.evaluate((moment) => table.pictureAfter(moment), moment));
  // The later of the two counts, since the call works only when both see each other.
  return Math.max(...(await Promise.all(drawn)));
}

/** CPU time of the renderer processes, in seconds. */
async function processorTime({ browser }: Seat): Promise<number> {
  const session = await browser.newBrowserCDPSession();
  const { processInfo } = await session.send('SystemInfo.getProcessInfo');
  // Leaves out the other processes of the browser, such as the one for the GPU.
  return processInfo.filter(({ type }) => type === 'renderer').reduce((sum, { cpuTime }) => sum + cpuTime, 0);
}

/**
 * Looks at the first seat alone and returns CPU seconds, not a share. That suffices, because both
 * calls are watched equally long and their loads are divided by each other.
 */
async function loadOf([seat]: Seats): Promise<number> {
  await wait(SETTLED_MS);
  const before = await processorTime(seat);
  await wait(WATCHED_MS);
  return (await processorTime(seat)) - before;
}

/**
 * Passes the offer and the answer between the pages by hand, so this call needs no service. Each
 * step needs the result of the one before.
 */
async function callBare([first, second]: Seats): Promise<void> {
  const offer = await first.page.evaluate(() => table.callBare());
  const answer = await second.page.evaluate((offer) => table.callBare(offer), offer);
  await first.page.evaluate((answer) => table.acceptBare(answer), answer);
}

export const peers: Measurement = {
  name: 'Two players who see each other',
  rounds: 3,
  aims: {
    'ready to first picture': { atMost: 1000, unit: 'ms' },
    'back after an outage': { atMost: 3000, unit: 'ms' },
    'load against a bare page': { atMost: 1.25, unit: '×' },
  },

  async prepare(service) {
    const { start } = await layTable(service);
    const path = cuttablePath(service);

    return async () => {
      const seats = await start();
      await Promise.all(seats.map((seat) => seat.sitDown()));
      const readyAt = Date.now();
      // With 0 as the moment, any picture counts, even one from before `readyAt`.
      const seenAt = await bothSeeAfter(seats, 0);
      const load = await loadOf(seats);

      path.setCut(true);
      await service.close();
      await wait(OUTAGE_MS);
      path.setCut(false);
      await service.reopen();
      // Taken once the path and the service are both back, so that reopening the service doesn't
      // count as recovery time.
      const restoredAt = Date.now();
      const backAt = await bothSeeAfter(seats, restoredAt);
      await Promise.all(seats.map(({ quit }) => quit()));

      const bareSeats = await start();
      await callBare(bareSeats);
      const bareLoad = await loadOf(bareSeats);
      await Promise.all(bareSeats.map(({ quit }) => quit()));

      // A picture seen 200 ms before both players were ready would give -200, which is reported as
      // 0.
      return {
        'ready to first picture': Math.max(seenAt - readyAt, 0),
        'back after an outage': backAt - restoredAt,
        'load against a bare page': load / bareLoad,
      };
    };
  },
};
