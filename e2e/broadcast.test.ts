/*
 * Runs the built application against a test service and examines the windows that it opens beside
 * the main one. The first test plays a match, in which the opponent is only a socket connection,
 * and follows its picture, health and animations into the broadcast window. The second test needs
 * no match: it pushes made-up states through the desktop bridge and measures the layout of each
 * preset. New windows arrive as `page` events of the main page's browser context.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import type { DesktopBridge } from '#shared/bridge/protocol';
import { REQUIRED_CAMERA_AREAS } from '#shared/camera/required-areas';
import { players } from '../service/players/players';
import { connectToGames, signInAs, startTestService } from '../service/testing/visitors';
import { install } from './application';
import { fakeCameras } from './fake-cameras';
import { beginMatch, chooseFromMenu, openRoom } from './match-pages';
import { follow, press, signIn, visit } from './pages';

/** Exists only in the page. */
declare const desktopBridge: DesktopBridge;

test('the broadcast window shows the board camera with the match overlay, and nothing else of the client', async () => {
  const service = await startTestService();
  const { juniper, marlo } = service.use(players).cast;
  // The starting health of 50 is the basis for the `44/50` expected further down.
  openRoom(service, 'HERO', { gameType: 'DICE_THRONE', format: 'select-hero', startingHealth: 50 });
  const { page } = await install(service.origin).start(fakeCameras(1));
  await signIn(page, 'JuniperVale');
  await visit(page, '/settings/camera', 'CAMERA & AUDIO SETUP');
  await page.getByLabel('Camera Device').selectOption('fake_device_0');

  // Marlo has no application here. This connection joins the room in his name and reports all
  // required camera areas as ready, before Juniper's page enters the game.
  const marlosTable = await connectToGames(service, signInAs(service, 'MarloTinderbox').token);
  const seat = { roomCode: 'HERO', playerId: marlo.id };
  const cameraAreas = REQUIRED_CAMERA_AREAS.DICE_THRONE.map(({ id }) => id);
  marlosTable.emit('game:join', seat);
  marlosTable.emit('game:pregame_ready', { ...seat, cameraAreas });
  await follow(page, '/game/HERO');
  await beginMatch(page);

  await chooseFromMenu(page, 'Stream');
  // The wait has to begin before the click, because an event that fires earlier would be missed.
  // The same order is used for the other windows below.
  const opening = page.context().waitForEvent('page');
  await page.getByRole('menuitem', { name: 'Open 1080p' }).click();
  const broadcast = await opening;
  await page.getByRole('menuitem', { name: 'LIVE' }).waitFor();
  for (const name of ['JuniperVale', 'MarloTinderbox']) await broadcast.getByText(name).first().waitFor();
  // Lists width, height and muted state of each video. The expected list has one entry, so a
  // second video in the window would fail the test too. It is polled because a video has no size
  // until its stream has loaded.
  const pictures = () =>
    broadcast
      .locator('video')
      .evaluateAll((videos: HTMLVideoElement[]) =>
        videos.map(({ videoWidth, videoHeight, muted }) => [videoWidth, videoHeight, muted]),
      );
  await expect.poll(pictures).toEqual([[1280, 720, true]]);

  await page.keyboard.press('Escape');
  await page.getByRole('button', { name: 'Camera', exact: true }).click();
  await page.getByRole('button', { name: '1080p' }).click();
  // Marlo only proposes the damage; it counts once Juniper confirms it in the main window. Then 50
  // - 6 = 44 must show up in the broadcast.
  const damage = { targetId: juniper.id, amount: 6, type: 'normal', word: 'POW' } as const;
  marlosTable.emit('game:propose_damage', { ...seat, ...damage });
  await page.getByRole('button', { name: 'Confirm' }).click();
  await broadcast.getByText('44/50').first().waitFor();
  const [all, own] = await broadcast.evaluate(() => [
    document.body.textContent,
    document.querySelector('main')?.textContent,
  ]);
  // The text of the whole body equals that of `main`, so no menu, notice or other part of the
  // client adds text outside it.
  expect(all?.trim()).toBe(own);
  // Waiting starts before the animation is triggered, so that a burst that shows only briefly
  // isn't missed.
  const burst = broadcast.getByText('POW').first().waitFor();
  const animation = { type: 'damage', data: { amount: 6, word: 'POW' } };
  marlosTable.emit('game:trigger_animation', { ...seat, animation });
  await burst;

  // After a reload the window must show the current health again, although no new damage is sent.
  await broadcast.reload();
  await broadcast.getByText('44/50').first().waitFor();
  await broadcast.close();
  // The main window must still be usable after the broadcast window has closed.
  await press(page, 'Menu');
  await page.getByRole('menuitem', { name: 'Stream' }).waitFor();

  const openingCodex = page.context().waitForEvent('page');
  await page.getByRole('menuitem', { name: 'Encyclopedia' }).click();
  const codex = await openingCodex;
  await codex.getByRole('heading', { name: 'CODEX' }).waitFor();
  // Resource entries hold the full addresses requested by this window so far, so they are compared
  // by their ending.
  const asked = await codex.evaluate(() => performance.getEntriesByType('resource').map(({ name }) => name));
  // The broadcast window must not request the live game: it would offer to rejoin the match that it is showing.
  expect(asked.filter((address) => address.endsWith('/live-game'))).toEqual([]);
});

test('overlay panels don’t overlap or leave the safe area, even with long names', async () => {
  const service = await startTestService();
  const { page } = await install(service.origin).start();
  await signIn(page, 'JuniperVale');
  await visit(page, '/host', 'Host Dashboard');
  const opening = page.context().waitForEvent('page');
  // Opens the window directly through the bridge, since there is no match whose menu could offer
  // it.
  await page.evaluate(() => desktopBridge.broadcast.open(1920, 1080));
  const broadcast = await opening;
  await broadcast.getByText('Waiting for game to start...').waitFor();

  for (const count of [2, 8]) {
    await page.evaluate((count) => {
      // Extreme values for the layout: each name has 61 characters, six times the ten of
      // `Wonderful ` and a digit, and health has four digits.
      const players = Array.from({ length: count }, (_, seat) => ({
        id: `p${seat}`,
        name: `${'Wonderful '.repeat(6)}${seat}`,
        characterId: 'headless-horseman',
        health: 8000,
        maxHealth: 8000,
        cp: 15,
        statusEffects: [],
      }));
      desktopBridge.pushBroadcastState({
        players,
        currentPhase: 'OFFENSIVE_ROLL',
        turnNumber: 10,
        activePlayerIndex: 0,
      });
    }, count);
    await broadcast.getByText('Turn 10').waitFor();
    for (const preset of ['Full Stats', 'Clean View', 'Draft View', 'Replay View']) {
      await page.getByRole('button', { name: preset }).click();
      // The number of panels doesn't depend on the number of players. Successive presets differ in
      // it (9, 4, 5, 4), so the poll can't succeed on the layout of the preset before, and the
      // measurement waits for the new one.
      const panels = { 'Full Stats': 9, 'Clean View': 4, 'Draft View': 5, 'Replay View': 4 }[preset];
      await expect
        .poll(() => broadcast.locator('.qlmr-cast__panel, .qlmr-cast__portrait').count())
        .toBe(panels);
      expect(await misplacedPanels(broadcast), `${preset} with ${count} players`).toEqual([]);
    }
    await page.getByRole('button', { name: 'Full Stats' }).click();
  }
});

/** Returns the panels that overlap another one or are within 5% of the edge, where TVs may crop the picture. */
function misplacedPanels(broadcast: Page): Promise<string[]> {
  // This function runs in the broadcast page, so it can't use variables from the test.
  return broadcast.evaluate(() => {
    const panels = [...document.querySelectorAll('.qlmr-cast__panel, .qlmr-cast__portrait')];
    const boxes = panels.map((panel) => ({ name: panel.className, box: panel.getBoundingClientRect() }));
    return boxes.flatMap(({ name, box }, index) => {
      // One pixel of tolerance allows for rounding. In a viewport of 1920 by 1080, a panel must
      // lie between 95 and 1825 horizontally and between 53 and 1027 vertically.
      const isCut =
        box.left < 0.05 * innerWidth - 1 ||
        box.right > 0.95 * innerWidth + 1 ||
        box.top < 0.05 * innerHeight - 1 ||
        box.bottom > 0.95 * innerHeight + 1;
      // Compares only with later panels, so each pair is reported once and no panel is compared
      // with itself. Panels that merely touch don't overlap, because the comparisons are strict.
      const covered = boxes
        .slice(index + 1)
        .filter(
          (other) =>
            box.left < other.box.right &&
            other.box.left < box.right &&
            box.top < other.box.bottom &&
            other.box.top < box.bottom,
        );
      return [
        ...(isCut ? [`${name} leaves the picture`] : []),
        ...covered.map((other) => `${name} covers ${other.name}`),
      ];
    });
  });
}
