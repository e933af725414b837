/*
 * Draws the pictures of the README as JPEG files: the home screen, a running match and a shop's
 * TV. It runs as a test to get a service and browser windows, but compares nothing. The match
 * needs a fixed order: the room is opened, the cameras are replaced by a drawing, and only then do
 * both players enter and begin. `draw` takes each picture at the same size.
 */
import { mkdirSync } from 'node:fs';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { test } from 'vitest';
import { players } from '../service/players/players';
import { gameRooms } from '../service/rooms/game-rooms';
import type { LocalService } from '../service/service';
import { signInAs, startTestService } from '../service/testing/visitors';
import { beginMatchUnchecked } from './match-pages';
import { follow } from './pages';
import { openTv, openWindow } from './windows';

const FOLDER = join(import.meta.dirname, '../docs/pictures');
const SIZE = { width: 1440, height: 810 };

async function draw(page: Page, name: string): Promise<void> {
  await page.setViewportSize(SIZE);
  // Wait for the entry animations.
  await page.waitForTimeout(2000);
  await page.screenshot({ path: join(FOLDER, `${name}.jpg`), type: 'jpeg', quality: 82 });
}

/** Replaces the camera by an animated drawing of a table with dice. */
async function showTable(page: Page, cloth: string): Promise<void> {
  // Runs in documents loaded from now on, hence the reload at the end. The function is sent to the
  // page as source and can't see outer variables, so the colour is passed as an argument.
  await page.addInitScript((cloth) => {
    const canvas = Object.assign(document.createElement('canvas'), { width: 1280, height: 720 });
    const context = canvas.getContext('2d');
    // The index is the number shown, with an empty entry for 0. Each pip is a step from the
    // centre, multiplied by 22 when drawn: [-1, 1] lies 22 pixels to the left and 22 down.
    const pips = [
      [],
      [[0, 0]],
      [
        [-1, -1],
        [1, 1],
      ],
      [
        [-1, -1],
        [0, 0],
        [1, 1],
      ],
      [
        [-1, -1],
        [1, -1],
        [-1, 1],
        [1, 1],
      ],
    ];
    const die = (x: number, y: number, turn: number, value: number) => {
      if (!context) return;
      // The die is drawn around the origin after moving and turning the context. Without saving
      // and restoring, the next die would start from this one's position and angle.
      context.save();
      context.translate(x, y);
      context.rotate(turn);
      context.fillStyle = '#f6f1e4';
      context.shadowColor = 'rgb(0 0 0 / 50%)';
      context.shadowBlur = 18;
      context.beginPath();
      context.roundRect(-42, -42, 84, 84, 14);
      context.fill();
      // Switched off again, or each pip would cast a shadow too.
      context.shadowBlur = 0;
      context.fillStyle = '#2a2233';
      for (const [across = 0, down = 0] of pips[value] ?? []) {
        context.beginPath();
        // An end angle of 7 is more than a full turn of about 6.28, so the arc closes to a circle.
        context.arc(across * 22, down * 22, 8, 0, 7);
        context.fill();
      }
      context.restore();
    };
    const drawTable = () => {
      if (!context) return;
      context.fillStyle = cloth;
      context.fillRect(0, 0, 1280, 720);
      context.fillStyle = 'rgb(0 0 0 / 18%)';
      context.fillRect(90, 90, 470, 540);
      for (let card = 0; card < 4; card++) {
        context.fillStyle = ['#d9a441', '#4fa3a5', '#b4527a', '#5d74b8'][card] ?? '';
        context.beginPath();
        // Two cards per row: card 3 lands at x = 120 + 215 = 335 and y = 120 + 250 = 370.
        context.roundRect(120 + (card % 2) * 215, 120 + Math.floor(card / 2) * 250, 190, 225, 12);
        context.fill();
      }
      die(760, 240, 0.3, 3);
      die(930, 330, -0.5, 4);
      die(800, 480, 1.1, 2);
      die(1040, 520, 0.1, 1);
      die(1090, 210, 0.8, 4);
    };
    drawTable();
    // A canvas stream has no frames unless the canvas is drawn again.
    setInterval(drawTable, 200);
    // A request for video gets the canvas at up to 5 frames per second. One without video gets an
    // empty stream, and the default `{}` covers a call without arguments.
    navigator.mediaDevices.getUserMedia = async ({ video } = {}) =>
      video ? canvas.captureStream(5) : new MediaStream();
  }, cloth);
  await page.reload();
}

async function pairedTv(service: LocalService): Promise<Page> {
  const { tv, code } = await openTv(service);
  const look = { name: 'Counter', theme: 'tavern', layout: 'A' };
  await signInAs(service, 'JuniperVale').call('POST /api/shops/crooked-lantern/screens/pair', {
    code,
    ...look,
  });
  // The TV was opened unpaired, to obtain its code. It is loaded again now that the code has been
  // claimed for the shop.
  await tv.reload();
  return tv;
}

test('the pictures of the README', async () => {
  mkdirSync(FOLDER, { recursive: true });
  const service = await startTestService();
  const [juniper, marlo] = await Promise.all([
    openWindow(service, 'JuniperVale', { cameras: 1 }),
    openWindow(service, 'MarloTinderbox', { cameras: 1 }),
  ]);
  await draw(juniper, 'home');

  const { cast } = service.use(players);
  // The heroes are keyed by player id, so each player enters the match with one already chosen.
  const heroes = { [cast.juniper.id]: 'barbarian', [cast.marlo.id]: 'moon-elf' };
  service.use(gameRooms).open({ code: 'TABLE1', players: [cast.juniper, cast.marlo], terms: { heroes } });
  await Promise.all([showTable(juniper, '#2f5d50'), showTable(marlo, '#5a3d2b')]);
  for (const page of [juniper, marlo]) await follow(page, '/game/TABLE1');
  await beginMatchUnchecked(service, juniper, marlo);
  await draw(juniper, 'match');

  await draw(await pairedTv(service), 'tv');
});
