/*
 * Creates a tournament through the form, then lets a second session of the same organizer change
 * the format while the page holds an unsaved edit. The page must take over the foreign change,
 * keep what was typed and save both together. The order matters: the edit comes first, then the
 * other session's request, and the save only after the page shows that change.
 */
import { expect, test } from 'vitest';
import { startTestService } from '../service/testing/visitors';
import { organizerOf } from '../service/tournaments/testing/organizer';
import { press, visit } from './pages';
import { openWindow } from './windows';

test('a tournament is created, and two organizers change its format at the same time', async () => {
  const service = await startTestService();
  const page = await openWindow(service, 'JuniperVale');
  await visit(page, '/tournament/organize/new', 'Create a tournament');
  await page.getByLabel('Tournament name').fill('Rainy Day Cup');
  await page.getByRole('button', { name: 'Lockout (Swiss)' }).click();
  await page.getByRole('searchbox', { name: 'Ban a hero' }).fill('monk');
  await press(page, 'Monk');
  await press(page, 'Create Tournament');
  await page.getByRole('heading', { level: 1, name: 'Rainy Day Cup' }).waitFor();

  // The id is the last part of the route after the `#`: "#/some/path/abc" gives "abc".
  const id = new URL(page.url()).hash.split('/').at(-1) ?? '';
  const other = organizerOf(service, 'JuniperVale', id);
  const { formatConfigV2: format, banList } = await other.record();
  expect(format).toMatchObject({ preset: 'lockout', heroRule: 'lockout', bring: 4 });
  expect(banList).toMatchObject({ characters: ['monk'], rules: expect.arrayContaining(['no_mythic']) });

  await page.getByRole('tab', { name: 'Format' }).click();
  await press(page, 'Customize');
  const minutes = page.getByRole('spinbutton', { name: 'Round timer (minutes)' });
  await minutes.fill('50');
  // Sends the format as it was read at the start, with three games per match, so the 50 minutes
  // typed in the page are unknown to it.
  await other.send('PUT format', { ...format, gamesPerMatch: 3 });
  await page.getByText('Distinct winners (Bo3)').waitFor();
  expect(await minutes.inputValue()).toBe('50');
  await press(page, 'Save Format Settings');
  await page.getByText('Swiss, best of 3. Heroes lock out after use.').waitFor();
  await page.getByText('50 min').waitFor();
  // Three games come from the other session and 50 minutes from the page; losing either would mean
  // that one save had overwritten the other.
  expect((await other.record()).formatConfigV2).toMatchObject({ gamesPerMatch: 3, roundMinutes: 50 });
});
