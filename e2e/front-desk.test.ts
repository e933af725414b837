/*
 * Plants a tournament of 256 guests and lets its owner and a staff member work on the same player
 * list from two windows. A check-in or a new player made in one window is looked for in the other
 * without a reload, so the service has to pass each change on. The order matters: the owner's add
 * form is opened first and submitted last, with the other window's check-in arriving in between.
 */
import type { Page } from 'playwright-core';
import { test } from 'vitest';
import { startTestService } from '../service/testing/visitors';
import { tournamentBook } from '../service/tournaments/tournament-book';
import { visit } from './pages';
import { openWindow } from './windows';

const CUP = 'crowded-cup';

test('two organizers find, check in and add players in a list of 256', async () => {
  const service = await startTestService();
  service.use(tournamentBook).plant({
    id: CUP,
    name: 'Crowded Cup',
    owner: 'juniper',
    staff: { hollis: 'host' },
    startsInHours: 1,
    preset: 'single_hero',
    guests: 256,
  });
  const openDesk = async (username: string) => {
    const page = await openWindow(service, username);
    await visit(page, `/tournament/organize/${CUP}`, 'Crowded Cup');
    await page.getByRole('tab', { name: 'Players' }).click();
    return page;
  };
  const [juniper, hollis] = await Promise.all([openDesk('JuniperVale'), openDesk('WardenHollis')]);
  const find = (page: Page, name: string) =>
    page.getByRole('searchbox', { name: 'Search players' }).fill(name);

  await juniper.getByRole('button', { name: '+ Add walk-in' }).click();
  await juniper.keyboard.type('Zelda Zimt');
  await juniper.getByRole('button', { name: 'Monk', exact: true }).click();

  await find(hollis, 'ada ashdown');
  await hollis.getByRole('button', { name: 'Ada Ashdown: checked in' }).click();
  // Other letter case and a shortened name, so the search has to ignore case and accept part of a
  // name.
  await find(juniper, 'ADA ASH');
  await juniper.getByRole('button', { name: 'Ada Ashdown: checked in', pressed: true }).waitFor();

  // The form that Juniper began before is still open.
  await juniper.getByLabel('Name', { exact: true }).press('Enter');
  // The 256 planted guests and the one walk-in.
  await juniper.getByText('257', { exact: true }).waitFor();
  await find(hollis, 'zelda');
  await hollis.getByRole('button', { name: 'More actions for Zelda Zimt' }).click();
  await hollis.getByRole('menuitem', { name: 'Hand to phone' }).click();
  await hollis.getByRole('img', { name: 'QR code' }).waitFor();
});
