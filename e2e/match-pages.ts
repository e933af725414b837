import type { Locator, Page } from 'playwright-core';
import { PREGAME_SETUP_SECONDS } from '#shared/api/game-state';
import { MINUTE_MS, SECOND_MS } from '#shared/lib/dates';
import type { LobbySettings } from '#shared/lobby/lobby-settings';
import { clock } from '../service/core/clock';
import { players } from '../service/players/players';
import { gameRooms } from '../service/rooms/game-rooms';
import type { LocalService } from '../service/service';
import { follow, press } from './pages';

/** Steps of players on their way to a match and at its table. */

/** Searches for an opponent with any heroes. */
export async function findHeroMatch(page: Page): Promise<void> {
  await follow(page, '/matchmaking');
  await press(page, 'Continue to Roster');
  await press(page, 'Auto Fill');
  await press(page, 'Confirm Roster');
  await press(page, 'Find Match');
}

/**
 * Makes random draft moves for these players until they are at their table. Advances the clock while there is nothing
 * to do.
 */
export async function draftToTable(service: LocalService, ...pages: Page[]): Promise<void> {
  for (;;) {
    const drafting = pages.filter((page) => !/#\/game\/[A-Z2-9]{4}$/.test(page.url()));
    if (drafting.length === 0) return;
    const moves = await Promise.all(drafting.map(makeDraftMove));
    // Once the draft is over, don't advance the clock: the match would begin before the players have arrived.
    const hasMatchBegun = drafting.length < pages.length || drafting.some((page) => hasRoom(service, page));
    if (!hasMatchBegun && !moves.includes(true)) service.use(clock).advance(SECOND_MS);
  }
}

/** Whether the player's draft has finished. Its table has the same code. */
const hasRoom = (service: LocalService, page: Page) =>
  service.use(gameRooms).find(page.url().split('/').at(-1) ?? '') !== null;

/** Confirms the current selection or selects something. Returns false if there is nothing to do. */
async function makeDraftMove(page: Page): Promise<boolean> {
  const action = page.getByRole('region', { name: 'Draft actions' }).getByRole('button', { disabled: false });
  const choice = page.locator(
    'button.is-selectable:not(.is-chosen), .qlmr-draft__choices button, .qlmr-draft__heroes :enabled',
  );
  for (const controls of [action, choice]) {
    // Clicks within the page: `locator.click()` would wait forever if the other player ends the phase meanwhile.
    const isPressed = await controls.filter({ visible: true }).evaluateAll(([control]) => {
      if (control instanceof HTMLElement) control.click();
      return control !== undefined;
    });
    if (isPressed) return true;
  }
  return false;
}

/** Opens a match room for JuniperVale and MarloTinderbox. */
export function openRoom(service: LocalService, code: string, settings: LobbySettings): void {
  const { juniper, marlo } = service.use(players).cast;
  service.use(gameRooms).open({ code, players: [juniper, marlo], terms: { settings } });
}

const startingTitle = (page: Page) => page.getByRole('heading', { name: 'Match Starting' });

/** Completes the camera checklist for all given players and starts the match. */
export async function beginMatch(...pages: [Page, ...Page[]]): Promise<void> {
  const start = (page: Page) => page.getByRole('button', { name: 'Begin Battle' });
  async function getReady(page: Page): Promise<void> {
    for (const area of await page.getByRole('checkbox').all()) await area.check();
    // A double click, whose second click must not start the match: the other players would miss its start.
    await page.getByRole('button', { name: "I'm Ready" }).dblclick();
  }
  await Promise.all(
    pages.map(async (page) => {
      await startingTitle(page).waitFor();
      // The checklist has a time limit, which a busy machine may exceed.
      await Promise.any([getReady(page), start(page).waitFor({ timeout: 2 * MINUTE_MS })]);
    }),
  );
  await start(pages[0]).click();
  for (const page of pages) await startingTitle(page).waitFor({ state: 'detached' });
}

/** Like `beginMatch`, but lets the time limit of the checklist pass instead of ticking it. */
export async function beginMatchUnchecked(service: LocalService, ...pages: [Page, ...Page[]]): Promise<void> {
  for (const page of pages) await startingTitle(page).waitFor();
  service.use(clock).advance(PREGAME_SETUP_SECONDS * SECOND_MS);
  await press(pages[0], 'Begin Battle');
}

const effectsOf = (page: Page) => page.getByRole('region', { name: 'Effects' });

/** Adds damage or cards to the effects that `sendEffects` will send. */
export async function planEffect(page: Page, effect: 'Damage' | 'Draw', amount: number): Promise<void> {
  const more = effectsOf(page).getByRole('group', { name: effect }).getByRole('button', { name: 'More' });
  await more.click({ clickCount: amount });
}

export async function sendEffects(page: Page): Promise<void> {
  await effectsOf(page).getByRole('button', { name: 'Send', exact: true }).click();
}

export async function chooseFromMenu(page: Page, item: string): Promise<void> {
  await press(page, 'Menu');
  await page.getByRole('menuitem', { name: item }).click();
}

/** `name` is the name as shown on this page: "you" for its own player. */
export function healthOf(page: Page, name: string): Locator {
  return page.getByRole('status', { name: `Health of ${name}`, exact: true });
}
