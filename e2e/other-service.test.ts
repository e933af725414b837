/*
 * Runs the client against a small second service that keeps to the agreed calls, to show that it
 * works without the usual one. Ada and Bo sign in on pages of their own and go through a match, a
 * shop event, a tournament and a House. The service's state builds up from call to call, so a step
 * on one page often waits until the other has finished. Each test ends by expecting an empty
 * `faults`, after all its calls have been made.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { beginMatch, chooseFromMenu, healthOf, planEffect, sendEffects } from './match-pages';
import { PLAYERS } from './other-service/calls';
import { startOtherService } from './other-service/service';
import { accountOf, follow, press } from './pages';
import { openPage, pageFor } from './windows';

async function signInTo(service: Parameters<typeof pageFor>[0], id: string): Promise<Page> {
  const page = await openPage({ cameras: 1 });
  await page.goto(pageFor(service));
  await page.getByLabel('Email or username').fill(id);
  await page.getByLabel('Password', { exact: true }).fill('secret');
  await press(page, 'Sign In');
  // The page shows the display name, not the id: "ada" appears as "Ada". Waiting for it means that
  // the sign-in is complete before the page is used.
  await accountOf(page, PLAYERS[id] ?? '').waitFor();
  return page;
}

async function agreeToCaptures(page: Page): Promise<void> {
  await page.getByRole('dialog').getByRole('checkbox').check();
  await press(page, 'I agree');
}

test('two players play a match', async () => {
  const service = await startOtherService();
  const [ada, bo] = await Promise.all([signInTo(service, 'ada'), signInTo(service, 'bo')]);
  await follow(ada, '/lobbies?tab=create');
  await press(ada, 'Create Lobby');
  await agreeToCaptures(ada);
  // The lobby has to exist before Bo can join it by its code.
  await ada.getByText('Waiting for player…').waitFor();
  await follow(bo, '/lobbies?tab=browse');
  await bo.getByLabel('Join by Code').fill('tabl');
  await bo.keyboard.press('Enter');
  await agreeToCaptures(bo);
  for (const page of [ada, bo]) await press(page, 'Mark Ready');
  await press(ada, 'Quick Play');
  await beginMatch(ada, bo);

  await planEffect(ada, 'Damage', 1);
  await sendEffects(ada);
  // Damage is a proposal until the other side accepts it; without this click Ada would keep seeing
  // Bo's old health.
  await bo.getByRole('region', { name: 'Damage proposal' }).getByRole('button', { name: 'Confirm' }).click();
  // One point of damage from 50 leaves 49.
  await expect.poll(() => healthOf(ada, 'Bo').textContent()).toBe('49');
  await press(ada, 'End Turn');
  await chooseFromMenu(ada, 'I Won');
  // Bo has to confirm Ada's claim before her victory is shown.
  await press(bo, 'Confirm');
  await ada.getByRole('heading', { name: 'Victory!' }).waitFor();
  await press(bo, 'View Detailed Breakdown');
  await bo.getByText('Ada wins!').waitFor();
  expect(service.faults).toEqual([]);
});

test('a shop creates an event, and a player signs up for it', async () => {
  const service = await startOtherService();
  const [ada, bo] = await Promise.all([signInTo(service, 'ada'), signInTo(service, 'bo')]);
  await follow(ada, '/store/lantern/calendar');
  await press(ada, 'Create Event');
  const event = ada.getByRole('dialog');
  await event.getByLabel('Name', { exact: true }).fill('Night of Dice');
  await event.getByRole('button', { name: 'Create Event' }).click();
  // Bo looks for the event further down, so it must have been stored by then.
  await ada.getByRole('button', { name: /^Night of Dice/ }).waitFor();

  await follow(bo, '/profile');
  await press(bo, 'Edit Profile');
  await bo.getByLabel('Tagline').fill('Rolls low');
  await press(bo, 'Save');
  // The dialog closes after saving; going on earlier could leave the page in the middle of the
  // request.
  await bo.getByRole('dialog').waitFor({ state: 'detached' });
  await follow(bo, '/local-shops');
  await bo.getByRole('link', { name: 'The Lantern' }).first().click();
  await bo
    .getByRole('link', { name: /Night of Dice/ })
    .first()
    .click();
  // Signing up takes two steps whose buttons have the same name, hence the two presses.
  await press(bo, 'Sign up');
  await press(bo, 'Sign up');
  await bo.getByText("You're Going").waitFor();
  expect(service.faults).toEqual([]);
});

test('an organizer runs a tournament, opens an online one and founds a House', async () => {
  const service = await startOtherService();
  const ada = await signInTo(service, 'ada');
  await follow(ada, '/tournament/organize/new');
  await ada.getByLabel('Tournament name').fill('Rainy Day Cup');
  await press(ada, 'Create Tournament');
  await ada.getByRole('tab', { name: 'Players' }).click();
  // Two players are the minimum for a pairing, and the service pairs the first two that were
  // added.
  for (const name of ['Cleo', 'Dov']) {
    await press(ada, '+ Add walk-in');
    await ada.getByLabel('Name', { exact: true }).fill(name);
    await press(ada, 'Add walk-in');
    await ada.getByText(name, { exact: true }).waitFor();
  }
  await ada.getByRole('tab', { name: 'Run' }).click();
  // Both rounds pair Cleo with Dov. Cleo wins the first and Dov the second, so reporting is tried
  // for either side.
  for (const winner of ['Cleo', 'Dov']) {
    await press(ada, 'Pair Next Round');
    await press(ada, 'Run this table');
    await press(ada, `${winner} wins`);
    await press(ada, 'Report result');
    // The result must be in before the next round is paired, as the service applies a report to
    // its latest round.
    await ada.getByText('✓ Reported').waitFor();
  }

  await follow(ada, '/tournament/lobby');
  await press(ada, 'Host a Tournament');
  // The service answers with the id of its single tournament here too, so this goes through
  // hosting rather than making a second record.
  await press(ada, 'Create Tournament');
  await ada.getByRole('heading', { name: 'Tournament Lobby' }).waitFor();

  await follow(ada, '/social/houses/new');
  await ada.getByLabel('House Name').fill('The Long Shots');
  await ada.getByLabel('Tag').fill('shot');
  await press(ada, 'Magic');
  await press(ada, 'Found this House');
  await press(ada, 'House menu');
  await ada.getByRole('menuitem', { name: 'Manage' }).click();
  await ada.getByLabel('New announcement').fill('Chairs at eight');
  await press(ada, 'Post');
  await ada.getByText('Chairs at eight').waitFor();
  expect(service.faults).toEqual([]);
});
