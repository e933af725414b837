/*
 * Follows players who meet through the social screens: a post with its comment, then a listing on
 * the Wanted Board, then an invitation to a lobby. Two of them have windows, while the third acts
 * only through API calls and a socket. Most steps are made in one window and awaited in another,
 * and uncaught page errors from both windows gather in one array that is checked at the end.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { connect, next, signInAs, startTestService } from '../service/testing/visitors';
import type { LfgListing } from '../shared/api/looking-for-group';
import { visit } from './pages';
import { openWindow } from './windows';

/**
 * Narrowing to one article by its text lets a test check the author's button within it, and not a
 * button of the same name elsewhere on the page.
 */
const article = (page: Page, text: string) => page.getByRole('article').filter({ hasText: text });

test('a post gets a comment, and players find each other on the Wanted Board', async () => {
  const service = await startTestService();
  const [juniper, hollis] = await Promise.all([
    openWindow(service, 'JuniperVale'),
    openWindow(service, 'WardenHollis'),
  ]);
  const errors: Error[] = [];
  // Attached before the first visit, so that errors from loading the screens count as well.
  for (const page of [juniper, hollis]) page.on('pageerror', (error) => errors.push(error));

  await visit(juniper, '/social', 'THE SOCIAL HUB');
  await juniper.getByLabel('Post title').fill('Who has the spare die?');
  await juniper.getByLabel('Post body').fill('It is green and always late.');
  await juniper.getByRole('button', { name: 'Post', exact: true }).click();
  await article(juniper, 'Who has the spare die?').waitFor();

  await visit(hollis, '/social', 'THE SOCIAL HUB');
  await hollis.getByRole('button', { name: /Who has the spare die/ }).click();
  await hollis.getByLabel('Write a comment').fill('Under the couch, as ever.');
  await hollis.getByRole('button', { name: 'Comment', exact: true }).click();
  await article(hollis, 'Under the couch')
    .getByRole('button', { name: 'WardenHollis', exact: true })
    .waitFor();
  await juniper.getByRole('button', { name: /Who has the spare die/ }).click();
  await article(juniper, 'Under the couch').waitFor();

  // WardenHollis has this tab open before the listing exists, so the listing has to appear there
  // without a reload.
  await visit(hollis, '/social?tab=lfg', 'THE SOCIAL HUB');
  await visit(juniper, '/social?tab=lfg', 'THE SOCIAL HUB');
  await juniper.getByRole('button', { name: 'Post a listing' }).click();
  await juniper.getByLabel('Listing message').fill('One quick round?');
  await juniper.getByRole('button', { name: 'Post', exact: true }).click();
  await juniper.getByText('Your listing').waitFor();
  await article(hollis, 'One quick round?')
    .getByRole('button', { name: 'JuniperVale', exact: true })
    .waitFor();

  // A third player invites Juniper to their lobby.
  const marlo = signInAs(service, 'MarloTinderbox');
  const { code } = (await marlo.call('POST /api/lobbies', { title: 'Tea', settings: {} })).body;
  const connection = await connect(service, marlo.token);
  // The subscription makes the service send the current listings. They are needed for the
  // listing's id, which the invitation must name.
  connection.emit('lfg:subscribe', {});
  const listings = (await next(connection, 'lfg:listings')) as LfgListing[];
  const listing = listings.find(({ displayName }) => displayName === 'JuniperVale');
  connection.emit('lfg:invite', { listingId: String(listing?.id), lobbyCode: code });
  // The dialog's name contains the lobby code, so finding it also shows that the invitation leads
  // to the right lobby.
  const invitation = juniper.getByRole('dialog', {
    name: `MarloTinderbox invited you to lobby ${code}. Join?`,
  });
  await invitation.getByRole('button', { name: 'Join' }).click();
  await expect.poll(() => juniper.url()).toContain(`#/lobby/${code}`);
  await juniper.getByText('MarloTinderbox').first().waitFor();
  // Checked last, so that it covers the whole run in both windows.
  expect(errors).toEqual([]);
});
