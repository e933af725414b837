import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { settled } from '#modules/kit/frame/testing/fake-host';
import { roundOf, running } from './testing/running';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

test.each(['4', '10081', '30.5', ''])('a round can not take "%s" minutes', async (minutes) => {
  const { text, pressButton, enter, requests } = await running(roundOf({}));
  await enter('#tn-r-timer-set', minutes);
  await pressButton('Set');
  expect(text()).toContain('Enter a whole number from 5 to 10080 minutes.');
  expect(requests).toEqual([]);
});

test('a clock that gets no answer says so', async () => {
  const { text, pressButton } = await running(roundOf({}));
  await pressButton('Start');
  expect(text()).toContain('Could not change the clock.');
});

test('a round whose time runs out while it is watched is over at once', async () => {
  const clock = { durationSec: 300, startedAt: Date.now() - 297_000 };
  const { text } = await running({ ...roundOf({}), timer: { clock, serverNow: Date.now() } });
  await vi.advanceTimersByTimeAsync(4000);
  expect(text()).toContain('TIME — finish the current turn.');
  expect(text()).toContain('TIME — unfinished');
});

test('a message goes to phones and, shorter, to the View Screen', async () => {
  const message = 'Lunch! '.repeat(40).trim();
  const { pressButton, enter, find, sent } = await running(
    {},
    { 'POST /announcements': {}, 'PUT /view-settings': {} },
  );
  find('[data-opt="screen"]').click();
  await enter('#tn-r-announce', message);
  await pressButton('Send');
  expect(sent('POST /announcements')).toEqual({ message });
  expect(sent('PUT /view-settings')).toEqual({ pinnedAnnouncement: message.slice(0, 200) });
  expect((find('#tn-r-announce') as HTMLInputElement).value).toBe('');
});

test('when the View Screen failed, the phones are not told again', async () => {
  const { text, pressButton, enter, find, requests } = await running({}, { 'POST /announcements': {} });
  find('[data-opt="screen"]').click();
  await enter('#tn-r-announce', 'Lunch');
  await pressButton('Send');
  expect(text()).toContain(
    'Showing it on the View Screen failed: Could not send the announcement. The other part was sent, so it is now unticked.',
  );
  requests.length = 0;
  await pressButton('Send');
  await settled();
  expect(requests.filter((request) => !request.startsWith('GET'))).toEqual([
    'PUT /tournament/tournaments/t1/view-settings',
  ]);
});
