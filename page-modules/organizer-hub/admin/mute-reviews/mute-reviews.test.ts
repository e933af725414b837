/*
 * Checks the texts for mute lengths, and what happens when a decision comes too late.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { Refused } from '#modules/kit/frame/testing/fake-host';
import { mountedConsole } from '#modules/organizer-hub/admin/testing/mounted-console';
import { muteDurationText } from './mute-reviews';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

// 1500 minutes are 25 whole hours but no whole number of days. 1501 fits neither unit and stays in
// minutes.
test.each([
  [null, 'Lifetime'],
  [2880, '2 days'],
  [1500, '25 hours'],
  [1501, '1501 minutes'],
  [90, '90 minutes'],
  [60, '1 hour'],
])('%s minutes are shown as %s', (minutes, text) => expect(muteDurationText(minutes)).toBe(text));

test('a review that somebody else has decided meanwhile shows their decision', async () => {
  const review = { id: 'r1', playerId: 'p2', displayName: 'Rook' };
  // The list reads this at each request, so changing it plays the part of another moderator.
  let status = 'PENDING';
  const page = await mountedConsole(
    {
      'GET /admin/mute-reviews': () => ({ reviews: [{ ...review, status }] }),
      'POST /admin/mute-reviews/r1/approve': new Refused(409, { error: 'Decided already.' }),
    },
    'mutereviews',
  );
  expect(page.text()).toContain('1 pending');
  await page.press('Approve');
  // The change falls between opening the question and agreeing to it.
  status = 'DISMISSED';
  // The review has no proposed length, which counts as a lifetime mute.
  expect(await page.agree()).toBe('Extend the mute on Rook to lifetime?');
  expect(page.said()).toBe('Decided already.');
  expect(page.text()).toContain('0 pending');
  expect(page.text()).toContain('Dismissed');
});
