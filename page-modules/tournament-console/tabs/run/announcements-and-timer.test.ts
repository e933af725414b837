/*
 * Tests the panel for announcements and the round clock as a user sees it: by typing, pressing
 * buttons and reading the page. The answers passed at the start decide which requests succeed, and
 * time is faked so that a round can run out within a test.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { settled } from '#modules/kit/frame/testing/fake-host';
import { roundOf, running } from './testing/running';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

// One below the lowest value, one above the highest, a fraction and an empty field. None of them
// may cause a request.
test.each(['4', '10081', '30.5', ''])('rejects "%s" as the minutes of a round', async (minutes) => {
  const { text, pressButton, enter, requests } = await running(roundOf({}));
  await enter('#tn-r-timer-set', minutes);
  await pressButton('Set');
  expect(text()).toContain('Enter a whole number from 5 to 10080 minutes.');
  expect(requests).toEqual([]);
});

test('shows an error if the clock can’t be changed', async () => {
  // No answer is set up for the clock's request, so it fails.
  const { text, pressButton } = await running(roundOf({}));
  await pressButton('Start');
  expect(text()).toContain('Could not change the clock.');
});

test('the page shows at once that the round time has run out', async () => {
  // 297 of the 300 seconds have passed, so 3 are left and advancing by 4 goes past the end.
  const clock = { durationSec: 300, startedAt: Date.now() - 297_000 };
  const { text } = await running({ ...roundOf({}), timer: { clock, serverNow: Date.now() } });
  await vi.advanceTimersByTimeAsync(4000);
  expect(text()).toContain('TIME — finish the current turn.');
  expect(text()).toContain('TIME — unfinished');
});

test('a message is sent to the phones and, cut to its limit, to the View Screen', async () => {
  // 7 characters repeated 40 times make 280, or 279 once trimmed: more than the 200 of the screen,
  // but within the 500 of the field.
  const message = 'Lunch! '.repeat(40).trim();
  const { pressButton, enter, find, sent } = await running(
    {},
    { 'POST /announcements': {}, 'PUT /view-settings': {} },
  );
  // The phones are ticked from the start, the screen isn't.
  find('[data-opt="screen"]').click();
  await enter('#tn-r-announce', message);
  await pressButton('Send');
  expect(sent('POST /announcements')).toEqual({ message });
  expect(sent('PUT /view-settings')).toEqual({ pinnedAnnouncement: message.slice(0, 200) });
  expect((find('#tn-r-announce') as HTMLInputElement).value).toBe('');
});

test('after only the View Screen has failed, a retry isn’t sent to the phones again', async () => {
  // Only the request to the phones has an answer, so the one to the screen fails.
  const { text, pressButton, enter, find, requests } = await running({}, { 'POST /announcements': {} });
  find('[data-opt="screen"]').click();
  await enter('#tn-r-announce', 'Lunch');
  await pressButton('Send');
  expect(text()).toContain(
    'Showing it on the View Screen failed: Could not send the announcement. The other part was sent, so it is now unticked.',
  );
  // Forgets the first attempt, so that only the requests of the retry are counted.
  requests.length = 0;
  await pressButton('Send');
  await settled();
  // Reloads are left out of the comparison; the one remaining write must go to the screen.
  expect(requests.filter((request) => !request.startsWith('GET'))).toEqual([
    'PUT /tournament/tournaments/t1/view-settings',
  ]);
});
