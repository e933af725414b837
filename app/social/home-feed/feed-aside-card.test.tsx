import { act } from 'react';
import { MemoryRouter } from 'react-router';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { fakeService } from '../../core/testing/fake-service';
import { render } from '../../core/testing/render';
import { FeedAsideCard } from './feed-aside-card';

beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

async function show() {
  const { host } = render(
    <MemoryRouter>
      <FeedAsideCard />
      <FeedAsideCard />
    </MemoryRouter>,
  );
  await act(async () => vi.advanceTimersByTimeAsync(0));
  return host;
}

test('the feed is asked for once in five minutes, however often it is shown', async () => {
  const announcements = [
    { id: 'a', title: 'Tables', link: '/matchmaking' },
    { id: 'b', title: 'Elsewhere', link: '//evil.example' },
    { id: 'c', title: 'Script', link: 'javascript:alert(1)' },
  ];
  const events = [{ id: 'e', title: 'Late Dice', startsAt: '2026-01-05T04:30:00Z' }];
  const requests = fakeService({ 'GET /api/feed': { announcements, events } });
  const host = await show();
  expect(host.querySelectorAll('section[aria-label]')).toHaveLength(2);
  expect(host.querySelectorAll('li > a')).toHaveLength(2);
  expect(host.textContent).toContain('Jan 4');

  await show();
  expect(requests).toHaveLength(1);
  vi.advanceTimersByTime(300_000);
  await show();
  expect(requests).toHaveLength(2);
});
