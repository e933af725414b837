/*
 * Checks which reason blocks a search and then takes one search through its stages by writing to
 * the matchmaking store. The second test runs on fake time, and its steps build on each other: the
 * seconds add up and the store keeps its state from one step to the next.
 */
import { act } from 'react';
import { MemoryRouter } from 'react-router';
import { expect, test, vi } from 'vitest';
import { press } from '../../core/testing/controls';
import { render } from '../../core/testing/render';
import { type PendingMatch, useMatchmakingStore } from '../quick-match/matchmaking-store';
import { queueBlockReason } from './queue-panel';
import { QueueStatusView } from './queue-status-view';

// Vitest hoists this call above the imports, so the factory loads the fake itself instead of using
// an imported name.
vi.mock('../../core/realtime/socket', async () => {
  const { fakeSocketModule } = await import('../../core/testing/fake-connection');
  return fakeSocketModule;
});

// Each row holds the tier, devices, camera readiness, ranked reason, general reason and expected
// result. The first row has two reasons and proves that missing devices win.
test.each([
  ['ranked', false, true, null, 'x', 'Connect a camera and microphone to queue'],
  ['ranked', true, false, null, null, 'Finish camera setup to play ranked'],
  ['ranked', true, true, 'Too few heroes', null, 'Too few heroes'],
  ['unranked', true, false, 'Too few heroes', null, null],
  ['unranked', true, false, null, 'No deck', 'No deck'],
] as const)(
  'why a %s search is blocked with devices: %s and camera profile: %s',
  (tier, hasDevices, isReady, ranked, block, reason) => {
    expect(queueBlockReason(tier, hasDevices, isReady, ranked, block)).toBe(reason);
  },
);

test('the queue shows the duration of the search and a match that must be accepted', async () => {
  // Must come before the render, so that the interval and the clock of the component are the fake
  // ones.
  vi.useFakeTimers();
  // A wait of 0 is chosen because it must still be shown, unlike null.
  useMatchmakingStore.setState({ status: 'searching', queueType: 'UNRANKED', estimatedWaitSec: 0 });
  const { host } = render(
    <MemoryRouter>
      <QueueStatusView selectedRoster={['monk']} />
    </MemoryRouter>,
  );
  // 75 ticks of one second give 1:15.
  act(() => void vi.advanceTimersByTime(75_000));
  for (const text of ['1:15', '~0s', 'Monk']) expect(host.textContent).toContain(text);

  const pendingMatch: PendingMatch = {
    matchId: 'm1',
    opponent: { displayName: 'Bea', skillRating: 1333 },
    queueType: 'UNRANKED',
    deadlineAt: Date.now() + 20_000,
    accepted: false,
  };
  act(() => useMatchmakingStore.setState({ pendingMatch }));
  expect(host.textContent).toContain('An unranked match has been found for you.');
  expect(host.textContent).toContain('Looking for an unranked match • Dice Throne • ');
  // Of the 20 seconds until the deadline, 15 are left. The search time moves on as well.
  act(() => void vi.advanceTimersByTime(5000));
  expect(host.querySelector('.qlmr-countdown text')?.textContent).toBe('15');
  await press('Accept Match');
  expect(host.textContent).toContain('Waiting for opponent...');

  act(() => useMatchmakingStore.setState({ pendingMatch: null }));
  // 75 + 5 = 80 seconds, or 1:20: the count went on while the card had replaced the search view.
  expect(host.textContent).toContain('1:20');
  // The second click of a double click on "Find Match" must not cancel the search.
  const cancel = host.querySelector('button');
  act(() => void cancel?.dispatchEvent(new MouseEvent('click', { bubbles: true, detail: 2 })));
  expect(useMatchmakingStore.getState().status).toBe('searching');
  await press('Cancel Search');
  expect(useMatchmakingStore.getState().status).toBe('cancelled');
});
