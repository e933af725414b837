/*
 * Drives one paired TV through several simulated days while a shop owner's window and a second
 * player's API calls change what it should show. Two clocks are moved by hand: the TV page's own,
 * which makes it poll, and the service's, which decides the day of the schedule. The steps build
 * on each other: pairing creates the screen, the pass for it carries the message and supplies the
 * screen id for the takeover, and the takeover is released before the schedule is checked.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { DAY_MS } from '#shared/lib/dates';
import { clock } from '../service/core/clock';
import { startTestService } from '../service/testing/visitors';
import { organizerOf } from '../service/tournaments/testing/organizer';
import { tournamentBook } from '../service/tournaments/tournament-book';
import { press, tells, visit } from './pages';
import { openTv, openWindow } from './windows';

const CUP = 'window-cup';

/** A TV polls the service every few seconds. */
const catchUp = (tv: Page) => tv.clock.fastForward(5000);

/**
 * Jumps the page clock before waiting, so that a change already made on the service is picked up
 * without real delay. Call it after the change.
 */
async function shows(tv: Page, selector: string): Promise<void> {
  await catchUp(tv);
  await tv.locator(selector).first().waitFor();
}

test('a TV follows its design, schedule, messages and tournament takeovers for a week', async () => {
  const service = await startTestService();
  const now = () => service.use(clock).now();
  service.use(tournamentBook).plant({
    id: CUP,
    name: 'Window Cup',
    owner: 'juniper',
    shop: 'crooked-lantern',
    startsInHours: 0,
    preset: 'single_hero',
    guests: 8,
  });
  const cup = organizerOf(service, 'JuniperVale', CUP);
  const hollis = organizerOf(service, 'WardenHollis', CUP);

  const [{ tv, code }, shop] = await Promise.all([openTv(service), openWindow(service, 'JuniperVale')]);
  await visit(shop, '/store/crooked-lantern/screens', 'Screens');
  await press(shop, 'Add a TV');
  await press(shop, 'Continue');
  await shop.keyboard.type(code);
  await press(shop, 'Next');
  await shop.getByLabel('Screen name').fill('Door');
  await press(shop, 'Corkboard');
  await press(shop, 'Pair Screen');
  await shows(tv, '.sd-th-cork');

  // The TV is restarted.
  await tv.goto(`${service.origin}/tv`);
  await tv.locator('.sd-th-cork').waitFor();

  // A design is shown once it has been published. The weekend uses another one.
  const card = shop.getByRole('article', { name: 'Door' });
  // `card` is a locator and is looked up again at each use, so it still works after the page
  // changes below.
  await card.getByRole('button', { name: 'Edit' }).click();
  await press(shop, /^Tavern Wall/);
  await press(shop, /^Layout C/);
  await shop.getByRole('tab', { name: 'Schedule' }).click();
  // These presses take the weekdays out of the slot and leave Sat and Sun, as the slot's text
  // confirms below.
  for (const day of ['Mon', 'Tue', 'Wed', 'Thu', 'Fri']) await press(shop, day);
  await shop.getByLabel('From').fill('00:00');
  // Labels match by substring and ignore case unless `exact` is set. From 00:00 to 00:00 counts as
  // the whole day, shown as 00:00–24:00.
  await shop.getByLabel('To', { exact: true }).fill('00:00');
  await press(shop, 'Add Slot');
  await shop.getByText('Sat Sun · 00:00–24:00').waitFor();
  await shop.getByRole('tab', { name: 'Choose design' }).click();
  // Picked after the slot was added, so the slot keeps Tavern Wall and this design applies outside
  // the weekend.
  await press(shop, /^Clean Light/);
  await shop.getByRole('button', { name: 'Publish to Screen' }).first().click();
  await shop.getByText('Up to date').waitFor();
  await press(shop, 'Screens');

  // Another player gets control of the screen and posts a message.
  await card.getByRole('button', { name: 'Control' }).click();
  await card.getByRole('searchbox', { name: 'Search by username' }).fill('Warden');
  await card.getByRole('button', { name: 'WardenHollis' }).click();
  await card.getByRole('button', { name: 'Give control' }).click();
  // The pass has to exist before the next call lists it.
  await card.getByText('Pending').waitFor();
  const [pass] = (await hollis.call('GET /api/me/screen-passes')).body.passes;
  await hollis.call(`POST /api/me/screen-passes/${pass.id}/accept`);
  await hollis.call(`PUT /api/me/screen-passes/${pass.id}/message`, { text: 'Seats are open' });
  await shows(tv, 'text=Seats are open');

  // The TV is offline at the start of a round and catches up later.
  await tv.context().setOffline(true);
  await cup.send('POST next-round');
  await cup.send('POST screens', { screenIds: [pass.screenId], mode: 'auto' });
  await tv.clock.fastForward(60_000);
  // A minute without the service spans about twelve polls, and the last message must stay on the
  // screen meanwhile.
  await tv.getByText('Seats are open').waitFor();
  await tv.context().setOffline(false);
  await shows(tv, 'text=Window Cup');
  const { players } = await cup.record();
  await tv.getByText(players[0]?.name ?? '').waitFor();

  await visit(shop, '/store/crooked-lantern/tournaments', 'Tournaments');
  await shop.getByRole('link', { name: 'Screens', exact: true }).click();
  await card.getByText('Showing live tournament info for Window Cup').waitFor();
  await card.getByRole('button', { name: 'Release' }).click();
  const release = shop.getByRole('alertdialog').getByRole('button', { name: 'Release' });
  await tells(shop, 'Takeover released.', () => release.click());

  // Saturday at noon in the shop's time zone (or 1 PM in summer).
  const saturday = new Date(now().getTime() + (6 - now().getUTCDay() || 7) * DAY_MS);
  // `6 - day` counts the days to Saturday: 3 from a Wednesday. On a Saturday it is 0, so `|| 7`
  // takes the next one. The date is thus at least a day ahead, and setting the hour to 18 can't
  // turn the clock back.
  service.use(clock).advance(saturday.setUTCHours(18) - now().getTime());
  await shows(tv, '.sd-th-tavern');
  service.use(clock).advance(2 * DAY_MS);
  await shows(tv, '.sd-th-light');
  // `count` doesn't wait, so this check must come after the new design has appeared.
  expect(await tv.getByText('Window Cup').count()).toBe(0);
});
