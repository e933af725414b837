/*
 * Lets pages that sit at one table exchange live video and sound, and checks that this survives a
 * service outage, reloads, a cut connection, a second device and an observing host. A test starts
 * its own service, lays a table on it, starts the seats and lets them sit down before it looks for
 * motion. Commands and probes run through `table` inside `page.evaluate`, so what a test learns
 * about devices, loudness and connection states comes from the page and not from the service.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { startTestService } from '../service/testing/visitors';
import { cuttablePath } from './table/cuttable-path';
import { layTable, type Seat } from './table/lay-table';
import { seesMotion } from './table/sees-motion';
import type { Table } from './table/table';

/** Defined in the page by `table.ts`; use it only inside `page.evaluate`. */
declare const table: Table;

/**
 * Looks at what the given pages receive. Passing both seats therefore covers the video in both
 * directions, while passing one covers only the pictures that arrive there.
 */
async function seeEachOther(seats: readonly Seat[]): Promise<void> {
  for (const { page } of seats) {
    await seesMotion(page.getByLabel("Opponent's board"));
    await seesMotion(page.getByLabel("Opponent's face"));
  }
}

/** A muted microphone may still arrive as noise of about 0.00003. */
const isHeard = (page: Page) => page.evaluate(async () => (await table.loudness()) > 0.001);
/**
 * Sorted, so that a comparison does not depend on the order in which the devices were opened.
 */
const devicesInUse = (page: Page) => page.evaluate(() => table.devicesInUse().toSorted());

test('two players see and hear each other during a match, and their devices are off after it', async () => {
  const service = await startTestService();
  const { start } = await layTable(service);
  const seats = await start();
  const [first, second] = seats;
  await Promise.all(seats.map((seat) => seat.sitDown()));
  await seeEachOther(seats);

  // The first player's microphone is judged on the second player's page, where muting has to take
  // effect. Sound must be heard first, as a connection without any sound would also pass the check
  // for silence below.
  await expect.poll(() => isHeard(second.page)).toBe(true);
  await first.page.evaluate(() => table.setMicMuted(true));
  await expect.poll(() => isHeard(second.page)).toBe(false);

  await first.page.evaluate(() => table.changeCamera());
  // In the order that `toSorted` gives, with the capital F before the small f. The comparison is
  // exact, so a camera that stayed on after the change would show up as an additional entry.
  const devices = ['Fake Default Audio Input', 'fake_device_2', 'fake_device_3'];
  await expect.poll(() => devicesInUse(first.page)).toEqual(devices);
  await seesMotion(second.page.getByLabel("Opponent's board"));

  // Both pictures have to keep moving while the service is closed: an established connection must
  // not depend on it. The service has to be open again before the reloads, since a reloaded page
  // sits down anew.
  await service.close();
  await seeEachOther(seats);
  await service.reopen();
  // A reloaded page has a new connection, with which the other page has to replace its old one.
  for (const seat of seats) {
    await seat.page.reload();
    await seat.sitDown();
    await seeEachOther(seats);
  }

  // The list is read once, without polling, so the devices have to be off by the time `leave` has
  // finished.
  for (const { page } of seats) {
    await page.evaluate(() => table.leave());
    expect(await devicesInUse(page)).toEqual([]);
  }
});

test.each([0, 1])(
  'this client as player %i and another client of the service see and hear each other',
  async (place) => {
    const { start } = await layTable(await startTestService());
    const seats = await start();
    // For place 1 the reversed copy makes `seats[1]` this client and `seats[0]` the other one.
    // `toReversed` leaves `seats` itself in order.
    const [here, elsewhere] = place === 0 ? seats : seats.toReversed();
    const sitDown = () => here?.sitDown();
    await Promise.all([sitDown(), elsewhere?.sitElsewhere()]);
    await seeEachOther(seats);
    await here?.page.reload();
    await sitDown();
    await seeEachOther(seats);
  },
);

test('video resumes after a long outage of one or both players', async () => {
  const service = await startTestService();
  const { start } = await layTable(service);
  const path = cuttablePath(service);
  const seats = await start();
  const [first, second] = seats;
  // Join one after the other: then the connection has completed only one exchange of offer and answer when it is cut.
  await second.sitDown();
  await first.sitDown();
  await seeEachOther(seats);

  // Changes the path and the line of a seat together, so that an outage takes both from the player
  // and its end gives both back.
  const setLines = (gone: readonly Seat[], isGone: boolean) => {
    for (const { line, playerId } of gone) {
      path.setCut(isGone, playerId);
      line.set(isGone ? 'closed' : 'open');
    }
  };
  const haveGivenUp = (seat: Seat) => seat.page.evaluate(() => table.states.includes('failed'));
  // The first round cuts off one player, the second both.
  for (const gone of [[first], seats]) {
    // Empties the record in place. Otherwise the second round would find the 'failed' of the first
    // and restore the lines before the connection had given up.
    for (const { page } of seats) await page.evaluate(() => table.states.splice(0));
    setLines(gone, true);
    for (const seat of gone) await expect.poll(() => haveGivenUp(seat)).toBe(true);
    setLines(gone, false);
    await seeEachOther(seats);
  }
});

test('a player who opens the match on a second device has video and sound there, while the first stays open', async () => {
  const { start, startElsewhere } = await layTable(await startTestService());
  const seats = await start();
  await Promise.all(seats.map((seat) => seat.sitDown()));
  await seeEachOther(seats);
  const again = await startElsewhere();
  await again.sitDown();
  // `seats[1]` is left out: its page stays open, but the new device takes its place opposite
  // `seats[0]`.
  await seeEachOther([seats[0], again]);
  await expect.poll(() => isHeard(again.page)).toBe(true);
});

test('an observing host sees both boards, and players are told while the host is watching', async () => {
  const { start, startHost } = await layTable(await startTestService());
  const [seats, host] = await Promise.all([start(), startHost()]);
  await Promise.all(seats.map((seat) => seat.sitDown()));
  await host.watch();
  await seeEachOther([host]);

  const isWatched = () => seats[0].page.evaluate(() => table.isWatched());
  // Read once, because the host already sees the boards by now. After the host quits, the news
  // needs a moment to arrive, hence the polling below.
  expect(await isWatched()).toBe(true);
  await host.quit();
  await expect.poll(isWatched).toBe(false);
});
