/*
 * Takes a House from its founding to a change of owner with three windows: the founder, a player
 * invited by name and one who joins by code. Many changes are made in one window and checked in
 * another after a reload, so the test doesn't count on open pages updating themselves. The member
 * count ties the steps together: it rises to three, and a ban and the founder's departure bring it
 * down to one.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { encodePng } from '../service/core/png';
import { signInAs, startTestService } from '../service/testing/visitors';
import { press, visit } from './pages';
import { openWindow } from './windows';

/**
 * The heading joins the name and the tag. The tag is typed as "shot" and has to appear in
 * capitals.
 */
const HOUSE = 'The Long Shots SHOT';

/**
 * Looks inside the alert dialog only, because the button that opened it can have the same name,
 * such as Delete or Ban.
 */
const confirm = (page: Page, answer: string) =>
  page.getByRole('alertdialog').getByRole('button', { name: answer }).click();

test('a player founds a House, invites members and transfers it to one of them', async () => {
  const service = await startTestService();
  const juniper = await openWindow(service, 'JuniperVale');
  await visit(juniper, '/social/houses/new', 'Found a House');
  await juniper.getByLabel('House Name').fill('The Long Shots');
  await juniper.getByLabel('Tag').fill('shot');
  await press(juniper, 'Magic');
  await press(juniper, 'INVITE');
  for (const picture of ['Profile picture', 'Banner picture']) {
    // A tiny picture of one colour, made in memory, so the test needs no image file on disk.
    const buffer = encodePng(2, 2, () => [90, 40, 120]);
    await juniper.getByLabel(picture).setInputFiles({ name: 'crest.png', mimeType: 'image/png', buffer });
  }
  await press(juniper, 'Found this House');
  await juniper.getByRole('heading', { level: 1, name: HOUSE, exact: true }).waitFor();
  // Has to come after the wait for the House's heading: before that the address could still end in
  // "new" instead of the id.
  const id = new URL(juniper.url()).hash.split('/').at(-1) ?? '';
  const owner = signInAs(service, 'JuniperVale');
  // Asks the service itself, to check that both pictures belong to the House and aren't just a
  // preview in the form. The same answer supplies the invite code used below.
  const { body: house } = await owner.call(`GET /api/groups/${id}`);
  expect(house).toMatchObject({ imageUrl: expect.any(String), bannerUrl: expect.any(String) });

  await press(juniper, 'House menu');
  await juniper.getByRole('menuitem', { name: 'Invite' }).click();
  await press(juniper, 'Invite MarloTinderbox');
  await juniper.getByRole('button', { name: 'Invited MarloTinderbox' }).waitFor();
  await press(juniper, 'Close');

  const marlo = await openWindow(service, 'MarloTinderbox');
  await visit(marlo, '/social?tab=houses', 'THE SOCIAL HUB');
  await press(marlo, 'Accept');
  await marlo.getByRole('heading', { level: 1, name: HOUSE, exact: true }).waitFor();
  const hollis = await openWindow(service, 'WardenHollis');
  await visit(hollis, `/social/houses/${id}`, HOUSE);
  // Typed in lower case to check that the case of the code doesn't matter.
  await hollis.getByLabel('Invite code').fill(house.code.toLowerCase());
  await press(hollis, 'Join with code');
  await hollis.getByText('3 members').waitFor();

  await juniper.reload();
  await juniper.getByText('3 members').waitFor();

  await juniper.getByRole('tab', { name: 'Events' }).click();
  await press(juniper, 'Create House event');
  await juniper.getByLabel('Event title').fill('Long night');
  // Far enough ahead for the event to lie in the future whenever the test runs.
  await juniper.getByLabel('Event start').fill('2099-01-05T20:00');
  await press(juniper, 'Create event');
  await juniper.getByText('Long night').waitFor();
  await marlo.reload();
  await press(marlo, 'RSVP');
  await marlo.getByText('1 going').waitFor();

  await hollis.getByRole('tab', { name: 'Discussion' }).click();
  await hollis.getByLabel('Post title').fill('Lucky dice');
  await hollis.getByLabel('Post body').fill('Ask me how.');
  await press(hollis, 'Post');
  await hollis.getByText('Lucky dice').waitFor();
  await press(juniper, 'House menu');
  await juniper.getByRole('menuitem', { name: 'Manage' }).click();
  await juniper.getByRole('tab', { name: 'Feed' }).click();
  await press(juniper, 'Delete');
  await confirm(juniper, 'Delete');
  await juniper.getByText('Post deleted.').waitFor();
  await hollis.reload();
  await hollis.getByRole('tab', { name: 'Discussion' }).click();
  // count() looks once, and would also give 0 on a page that is still loading. Waiting for the
  // post form first ensures that the discussion tab is open.
  await hollis.getByLabel('Post title').waitFor();
  expect(await hollis.getByText('Lucky dice').count()).toBe(0);

  await juniper.getByRole('tab', { name: 'Members' }).click();
  // The row is looked up again at each click, so it stays usable after roles and members have
  // changed.
  const rowOf = (name: string) => juniper.getByRole('listitem').filter({ hasText: name });
  await juniper.getByLabel('Role for MarloTinderbox').selectOption('Moderator');
  await rowOf('MarloTinderbox').getByRole('button', { name: 'Add' }).click();
  await juniper.getByText('MarloTinderbox is now Moderator.').waitFor();
  await marlo.reload();
  await marlo.getByText('MODERATOR', { exact: true }).waitFor();
  await rowOf('WardenHollis').getByRole('button', { name: 'Ban' }).click();
  await confirm(juniper, 'Ban');
  await juniper.getByText('Player banned.').waitFor();
  await hollis.reload();
  await hollis.getByText("You can't join this House").waitFor();
  await hollis.getByText('Join to see the feed.').waitFor();
  // Has to come before the founder leaves. Afterwards it is the new owner's page that asks for a
  // transfer before leaving.
  await rowOf('MarloTinderbox').getByRole('button', { name: 'Transfer ownership' }).click();
  await confirm(juniper, 'Transfer ownership');
  await juniper.getByText('Ownership transferred to MarloTinderbox.').waitFor();
  await marlo.reload();
  await marlo.getByText('Transfer ownership from Manage to leave.').waitFor();

  await press(juniper, 'Back to House');
  await press(juniper, 'House menu');
  await juniper.getByRole('menuitem', { name: 'Leave House' }).click();
  await press(juniper, 'Leave House');
  await juniper.getByText('COMMUNITY HOUSES').waitFor();
  await marlo.reload();
  // Three members less the banned player and the founder. The text can occur in several places,
  // and without first() more than one match would make the wait fail.
  await marlo.getByText('1 member', { exact: false }).first().waitFor();
});
