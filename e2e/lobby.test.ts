/*
 * Follows lobbies from their creation to the match, an invitation or their end. Each test starts
 * its own service, so a lobby left by one can't turn up in the list of another. Usually one player
 * acts and the other one's page has to show the effect. Which screen a page is on is read from the
 * hash of its address.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { startTestService } from '../service/testing/visitors';
import type { LobbySummary } from '../shared/api/lobbies';
import { seriousProblems } from './accessibility';
import { draftToTable } from './match-pages';
import { follow, visit } from './pages';
import { openWindow } from './windows';

/**
 * Matches an article by any text in it, so it finds listings and lobbies as well as players: "Two
 * chairs, one lamp" is a lobby's title.
 */
const member = (page: Page, name: string) => page.getByRole('article').filter({ hasText: name });
/**
 * The routes are in the part after the "#". This reads the address at once without waiting, which
 * is why the tests poll it.
 */
const hash = (page: Page) => new URL(page.url()).hash;

/**
 * Both windows share one service, which is returned as well because the draft needs it.
 */
async function twoPlayers() {
  const service = await startTestService();
  const [juniper, hollis] = await Promise.all([
    openWindow(service, 'JuniperVale'),
    openWindow(service, 'WardenHollis'),
  ]);
  return { service, juniper, hollis };
}

test('two players meet in a private lobby, and a disconnected player’s seat is kept', async () => {
  const { juniper, hollis } = await twoPlayers();

  await visit(juniper, '/lobbies?tab=create', 'Lobbies');
  await juniper.getByRole('button', { name: 'Private' }).click();
  await juniper.getByRole('button', { name: 'Create Lobby' }).click();
  await juniper.getByText('Waiting for player…').waitFor();
  const code = await juniper.getByRole('button', { name: 'Lobby Code' }).locator('code').innerText();

  await visit(hollis, '/lobbies?tab=browse', 'Lobbies');
  // The code is typed in lower case, which has to work too.
  await hollis.getByLabel('Join by Code').fill(code.toLowerCase());
  await hollis.keyboard.press('Enter');
  await hollis.getByRole('link', { name: 'Leave Lobby' }).click();
  // The host's page has to drop the member before the second visit. Otherwise the entry from the
  // first visit could be taken for the new one.
  await member(juniper, 'WardenHollis').waitFor({ state: 'detached' });
  await visit(hollis, `/lobby/${code}`, "JuniperVale's Lobby");
  await hollis.getByRole('button', { name: 'Mark Ready' }).click();
  await member(juniper, 'WardenHollis').getByText('Ready', { exact: true }).waitFor();
  expect(await seriousProblems(juniper, 'main')).toEqual([]);

  await hollis.getByPlaceholder('Type a message...').fill('Back in a moment');
  await hollis.keyboard.press('Enter');
  await juniper.getByText('Back in a moment').waitFor();
  await hollis.reload();
  // Nobody has pressed Mark Ready again since the reload, so the seat and its ready mark were kept
  // while the connection was gone.
  await member(hollis, 'WardenHollis').getByText('Ready', { exact: true }).waitFor();

  await juniper.getByRole('button', { name: 'Mark Ready' }).click();
  await juniper.getByRole('button', { name: 'Quick Play' }).click();
  for (const page of [juniper, hollis]) await expect.poll(() => hash(page)).toBe(`#/game/${code}`);
});

test('a public lobby can be found in the list, and its draft leads to the match', async () => {
  const { service, juniper, hollis } = await twoPlayers();

  await visit(juniper, '/lobbies?tab=create', 'Lobbies');
  await juniper.getByLabel('Lobby Title').fill('Two chairs, one lamp');
  await juniper.getByRole('button', { name: 'Create Lobby' }).click();
  await hollis.getByRole('tab', { name: 'Lobbies' }).click();
  // One word from the middle of a title has to be enough for the search.
  await hollis.getByPlaceholder('Search lobbies by title or host').fill('lamp');
  await hollis.getByText('1 lobby found').waitFor();
  await member(hollis, 'Two chairs, one lamp').click();

  for (const page of [hollis, juniper]) await page.getByRole('button', { name: 'Mark Ready' }).click();
  await juniper.getByRole('button', { name: 'Start Draft' }).click();
  await juniper.getByRole('list', { name: 'Draft progress' }).waitFor();
  // Back leads from the draft to the tab where the lobby was created, and forward opens the draft
  // again, which can still be played to its table.
  await juniper.goBack();
  await expect.poll(() => hash(juniper)).toBe('#/lobbies?tab=create');
  await juniper.goForward();
  await draftToTable(service, hollis, juniper);
  // One step back from the table gives the same address as before, so the draft has left no step
  // of its own in the history.
  await juniper.goBack();
  await expect.poll(() => hash(juniper)).toBe('#/lobbies?tab=create');
});

test('a player leaves the lobby by any navigation away from it', async () => {
  const service = await startTestService();
  const page = await openWindow(service, 'JuniperVale');
  // Asks the service and not the page, so a lobby that merely vanished from the screen would still
  // be found.
  const own = async () => {
    const lobbies: LobbySummary[] = await (await fetch(`${service.origin}/api/lobbies`)).json();
    return lobbies.filter(({ hostName }) => hostName === 'JuniperVale');
  };
  // Functions, so that each way is taken when its turn comes, from a newly created lobby. The key
  // becomes the message of a failed check. The last way opens a lobby that this test never
  // created.
  const ways = {
    'the link': () => page.getByRole('link', { name: 'Leave Lobby' }).click(),
    'the way back': () => page.goBack(),
    'another lobby': () => follow(page, '/lobby/NONE'),
  };
  for (const [way, leave] of Object.entries(ways)) {
    await visit(page, '/lobbies?tab=create', 'Lobbies');
    await page.getByRole('button', { name: 'Create Lobby' }).click();
    await page.getByText('Waiting for player…').waitFor();
    expect(await own(), way).toHaveLength(1);
    await leave();
    // The service may drop the lobby a little after the page has left. Waiting for the empty list
    // also lets the next round expect exactly one lobby.
    await expect.poll(own, { message: way }).toEqual([]);
  }
});

test('a host invites a player from the Wanted Board to the lobby', async () => {
  const { juniper, hollis } = await twoPlayers();
  await visit(hollis, '/social?tab=lfg', 'THE SOCIAL HUB');
  await hollis.getByRole('button', { name: 'Post a listing' }).click();
  await hollis.getByRole('button', { name: 'Post', exact: true }).click();

  await visit(juniper, '/lobbies?tab=create', 'Lobbies');
  await juniper.getByRole('button', { name: 'Create Lobby' }).click();
  await juniper.getByText('Waiting for player…').waitFor();
  // The lobby has to outlast this change of page, because the invitation sent from the board leads
  // to it.
  await visit(juniper, '/social?tab=lfg', 'THE SOCIAL HUB');
  await member(juniper, 'WardenHollis').getByRole('button', { name: 'Invite to my lobby' }).click();
  await hollis
    .getByLabel(/invited you to lobby/)
    .getByRole('button', { name: 'Join' })
    .click();
  // Both pages have to show two of two places taken, so the host is back in the lobby as well.
  for (const page of [juniper, hollis]) await page.getByText('(2/2)').waitFor();
  await member(juniper, 'JuniperVale').getByText('Host').waitFor();
});
