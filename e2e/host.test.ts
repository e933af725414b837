/*
 * Runs a match between two players under a host who has no seat, using two windows and one bare
 * socket connection. Commands are given on the host's page and their effect is mostly awaited on
 * the player's page, so they have to pass through the service. The service's clock is moved by
 * hand to get past the pregame. The later steps build on the health values: the marker is taken at
 * 33, the match ends at 0, and the jump back to the marker has to bring 33 again.
 */
import type { Page } from 'playwright-core';
import type { Socket } from 'socket.io-client';
import { expect, test } from 'vitest';
import { MINUTE_MS } from '#shared/lib/dates';
import { defaultLobbyConfig } from '#shared/lobby/quick-match';
import { clock } from '../service/core/clock';
import { gameRooms } from '../service/rooms/game-rooms';
import { matches } from '../service/rooms/matches';
import { connectToGames, signInAs, startTestService } from '../service/testing/visitors';
import { seriousProblems } from './accessibility';
import { healthOf } from './match-pages';
import { follow, press, watchFor } from './pages';
import { openWindow } from './windows';

/**
 * Returns after the host's own page shows the new number, so the next step doesn't start while the
 * change is still under way.
 */
async function setHealth(host: Page, name: string, health: number): Promise<void> {
  await host.getByRole('spinbutton', { name: `HP of ${name}` }).fill(`${health}`);
  await press(host, `Set HP of ${name}`);
  await healthOf(host, name).getByText(`${health}`, { exact: true }).waitFor();
}

test('a host who doesn’t play controls the match of two players', async () => {
  const service = await startTestService();
  const [host, player] = await Promise.all([
    openWindow(service, 'WardenHollis'),
    openWindow(service, 'JuniperVale'),
  ]);
  // The other player needs only a connection, no window.
  const marlo = signInAs(service, 'MarloTinderbox');
  const atTable: Socket = await connectToGames(service, marlo.token);
  const code = 'HOST';
  service.use(gameRooms).open({
    code,
    players: [signInAs(service, 'JuniperVale').player, marlo.player],
    host: signInAs(service, 'WardenHollis').player,
    terms: { settings: defaultLobbyConfig('DICE_THRONE', 'select-hero') ?? {} },
  });
  for (const page of [host, player]) await follow(page, `/game/${code}`);
  await player.getByRole('heading', { name: 'Match Starting' }).waitFor();
  atTable.emit('game:join', { roomCode: code });
  // The poll below reads this one object again and again, so it relies on the service changing the
  // state in place. Without a match the value stays undefined and the poll fails.
  const { state } = service.use(matches).matchAt(code) ?? {};
  await expect.poll(() => state?.pregame?.countdownStarted).toBe(true);
  // Ends the time for the camera checklist.
  service.use(clock).advance(MINUTE_MS);
  await press(player, 'Begin Battle');

  // Watching begins before ZAP is pressed, so that a text shown briefly isn't missed.
  const shown = await Promise.all([host, player].map((page) => watchFor(page, ['ZAP!'])));
  await host.getByRole('tab', { name: 'VFX Board' }).click();
  await press(host, 'ZAP');
  for (const texts of shown) await expect.poll(texts).toEqual(['ZAP!']);
  // The link with the player's name, which must not be covered by the large digits below.
  await host.getByRole('region', { name: 'JuniperVale', exact: true }).getByRole('button').click();
  await host.getByRole('dialog').getByRole('button', { name: 'Close' }).click();

  // By now the host's page has received the start of the match. A later state would replace the typed value.
  await host.getByRole('tab', { name: 'Game' }).click();
  await setHealth(host, 'JuniperVale', 33);
  await healthOf(player, 'you').getByText('33').waitFor();
  // count() looks once and doesn't wait. The wait for 33 just before ensures that the player's
  // match page is already drawn.
  expect(await player.getByRole('button', { name: 'Production Controls' }).count()).toBe(0);

  await host.getByRole('tab', { name: 'Markers' }).click();
  // Has to be pressed while the health is 33, since this is the state that the jump returns to.
  await press(host, 'Big Roll');
  await host.getByText('1 marker', { exact: true }).waitFor();
  await host.getByRole('tab', { name: 'Game' }).click();
  await setHealth(host, 'JuniperVale', 0);
  await press(host, 'Confirm Elimination');
  await player.getByRole('heading', { name: 'Defeat' }).waitFor();

  await host.getByRole('heading', { name: 'Match Over' }).waitFor();
  await host.keyboard.press('Escape');
  await press(host, 'Undo Game Finish');
  // Undoing the finish leaves the player at 1, not at the 0 that ended the match.
  await healthOf(player, 'you').getByText('1', { exact: true }).waitFor();
  await host.getByRole('tab', { name: 'Markers' }).click();
  await press(host, 'Jump to State');
  await healthOf(player, 'you').getByText('33').waitFor();

  expect(await seriousProblems(host, 'main')).toEqual([]);
  await press(host, 'Leave');
  await host.getByRole('dialog').getByRole('button', { name: 'Leave' }).click();
  await press(host, 'Rejoin');
  // Still 33 after leaving and rejoining, so the match goes on without its host.
  await healthOf(host, 'JuniperVale').getByText('33').waitFor();
});
