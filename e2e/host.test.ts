import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { MINUTE_MS } from '#shared/lib/dates';
import { clock } from '../service/core/clock';
import { startTestService } from '../service/testing/visitors';
import { seriousProblems } from './accessibility';
import { install } from './application';
import { fakeCameras } from './fake-cameras';
import { signIn, visit } from './pages';

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();
const healthOf = (page: Page, name: string) =>
  page.getByRole('status', { name: `Health of ${name}`, exact: true });

/** Again when something happened in the match meanwhile, which puts the field back. */
async function setHealth(host: Page, name: string, health: number): Promise<void> {
  await expect
    .poll(async () => {
      await host.getByRole('spinbutton', { name: `HP of ${name}` }).fill(`${health}`);
      await press(host, `Set HP of ${name}`);
      return healthOf(host, name).textContent();
    })
    .toBe(`${health}`);
}

test('a host leaves the seats of their lobby to others, and runs their match', async () => {
  const service = await startTestService();
  const [host, juniper, marlo] = await Promise.all(
    ['WardenHollis', 'JuniperVale', 'MarloTinderbox'].map(async (name) => {
      const { page } = await install(service.origin).start(fakeCameras(1));
      await signIn(page, name);
      return page;
    }),
  );
  if (!host || !juniper || !marlo) throw new Error('Nobody came');

  await visit(host, '/lobbies?tab=create', 'Lobbies');
  await press(host, 'Create Lobby');
  await press(host, 'Host without playing');
  const code = await host.getByRole('button', { name: 'Lobby Code' }).locator('code').innerText();
  for (const player of [juniper, marlo]) {
    await visit(player, `/lobby/${code}`, "WardenHollis's Lobby");
    await press(player, 'Mark Ready');
  }
  await press(host, 'Quick Play');
  for (const player of [juniper, marlo]) {
    await player.getByRole('heading', { name: 'Match Starting' }).waitFor();
  }
  // Their cameras have been waited for long enough.
  service.use(clock).advance(MINUTE_MS);
  await press(juniper, 'Begin Battle');

  await setHealth(host, 'JuniperVale', 33);
  await healthOf(marlo, 'JuniperVale').getByText('33').waitFor();
  await healthOf(juniper, 'you').getByText('33').waitFor();
  for (const player of [juniper, marlo]) {
    expect(await player.getByRole('button', { name: 'Production Controls' }).count()).toBe(0);
  }

  await host.getByRole('tab', { name: 'VFX Board' }).click();
  await press(host, 'ZAP');
  await marlo.getByText('ZAP!').waitFor();

  await host.getByRole('tab', { name: 'Markers' }).click();
  await press(host, 'Big Roll');
  await host.getByText('1 marker', { exact: true }).waitFor();
  await host.getByRole('tab', { name: 'Game' }).click();
  await setHealth(host, 'JuniperVale', 0);
  await press(host, 'Confirm Elimination');
  await marlo.getByRole('heading', { name: 'Victory!' }).waitFor();

  await host.getByRole('heading', { name: 'Match Over' }).waitFor();
  await host.keyboard.press('Escape');
  await press(host, 'Undo Game Finish');
  await healthOf(juniper, 'you').getByText('1', { exact: true }).waitFor();
  await host.getByRole('tab', { name: 'Markers' }).click();
  await press(host, 'Jump to State');
  await healthOf(juniper, 'you').getByText('33').waitFor();

  await host.emulateMedia({ reducedMotion: 'reduce' });
  expect(await seriousProblems(host, 'main')).toEqual([]);
  await press(host, 'Leave');
  await host.getByRole('dialog').getByRole('button', { name: 'Leave' }).click();
  await press(host, 'Rejoin');
  await healthOf(host, 'JuniperVale').getByText('33').waitFor();
});
