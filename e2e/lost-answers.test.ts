/*
 * Lets the service carry out a request while the page sees a broken connection, and expects the
 * page to warn that the action may have worked. This is done for a shop announcement and for a new
 * House. A separate signed-in caller then asks the service itself, which proves that the warning
 * was true.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { signInAs, startTestService } from '../service/testing/visitors';
import { press, visit } from './pages';
import { openWindow } from './windows';

const SHOP = 'crooked-lantern';

/** The service handles the next request to this path, but its answer doesn't reach the page. */
const loseAnswer = (page: Page, path: string) =>
  page.route(
    `**/api/${path}`,
    async (route) => {
      // Fetching first lets the service finish its work; aborting without it would mean that
      // nothing had been created.
      await route.fetch();
      await route.abort();
    },
    { times: 1 },
  );

test('an error message warns of a duplicate if the service may have created something before the connection broke', async () => {
  const service = await startTestService();
  const { call } = signInAs(service, 'MarloTinderbox');
  const page = await openWindow(service, 'MarloTinderbox');
  const warning = page.getByRole('alert').filter({ hasText: 'It may have worked all the same' });

  await visit(page, `/store/${SHOP}/announcements`, 'Announcements');
  await press(page, 'New Announcement');
  await page.getByLabel('Title').fill('Soup until nine');
  // The route must be in place before the button sends the request, and it expires after one
  // match, so later requests get their answers.
  await loseAnswer(page, `shops/${SHOP}/announcements`);
  await press(page, 'Add Announcement');
  await warning.waitFor();
  const { body: announcements } = await call(`GET /api/shops/${SHOP}/announcements`);
  expect(JSON.stringify(announcements)).toContain('Soup until nine');

  await visit(page, '/social/houses/new', 'Found a House');
  await page.getByLabel('House Name').fill('The Long Shots');
  await page.getByLabel('Tag').fill('shot');
  await press(page, 'Magic');
  await loseAnswer(page, 'groups');
  await press(page, 'Found this House');
  await warning.waitFor();
  const { body: houses } = await call('GET /api/groups?mine=true');
  expect(JSON.stringify(houses)).toContain('"The Long Shots"');
});
