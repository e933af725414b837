/*
 * Tests the timer, ping and elimination overlays on a fake clock. The first two are rendered with
 * plain props. The elimination dialog reads the game store, so its test joins a room and feeds it
 * events through a fake connection.
 */
import { act } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { press, pressKey } from '../../core/testing/controls';
import { fakeConnection } from '../../core/testing/fake-connection';
import { render } from '../../core/testing/render';
import { useGameStore } from '../session/game-store';
import { EliminationDialog } from './elimination-dialog';
import { PingOverlay } from './ping-overlay';
import { TimerOverlay } from './timer-overlay';

vi.mock('../../core/realtime/game-socket', () => import('../../core/testing/fake-game-socket'));

// The fake timers replace `Date` as well, so deadlines built from `Date.now()` and the ticks of
// the overlays move together.
beforeEach(() => {
  vi.useFakeTimers();
});

/**
 * Wrapped in `act` so that redraws caused by the ticks are done before the next expectation.
 */
const pass = (seconds: number) => act(() => vi.advanceTimersByTime(seconds * 1000));
const text = () => document.body.textContent;

test('a timer counts down, turns urgent and disappears, and the next one starts with its own time', async () => {
  const onStop = vi.fn();
  const timerEnding = (seconds: number) => {
    const endsAt = Date.now() + seconds * 1000;
    const timerState = { active: true, startedBy: 'bea', targetId: 'ada', endsAt } as const;
    return <TimerOverlay timerState={timerState} isTargetingMe onStop={onStop} />;
  };
  const { host, redraw } = render(timerEnding(90));
  expect(text()).toBe('Respond or forfeit!1:30Click to stop timer');
  expect(host.querySelector('.is-urgent')).toBeNull();
  await press('Respond or forfeit!1:30Click to stop timer');
  expect(onStop).toHaveBeenCalledOnce();
  // 90 - 75 leaves exactly 15 seconds, the limit itself, which already counts as urgent.
  pass(75);
  expect(host.querySelector('.is-urgent')?.textContent).toContain('0:15');
  pass(15);
  expect(text()).toBe('');
  // Moves the clock by 400 ms without firing a timer, so the last tick is out of date. A countdown
  // that wasn't remounted would measure the next timer from that old tick.
  vi.setSystemTime(Date.now() + 400);
  redraw(timerEnding(60));
  expect(text()).toContain('1:00');
  // A timer whose end has already passed shows nothing from its first render.
  redraw(timerEnding(-1));
  expect(text()).toBe('');
});

test('a new ping restarts the animation', () => {
  const pingAt = (timestamp: number) => <PingOverlay ping={{ from: 'bea', fromName: 'Bea', timestamp }} />;
  const { host, redraw } = render(pingAt(1));
  const first = host.firstElementChild;
  // The same timestamp means the same ping, so the element must survive a redraw. A new timestamp
  // has to replace it, since that is what starts the animation again.
  redraw(pingAt(1));
  expect(host.firstElementChild).toBe(first);
  redraw(pingAt(2));
  expect(host.firstElementChild).not.toBe(first);
  expect(text()).toContain('Bea pinged you!');
});

const ASKED = 'Confirm to end the game';
const WAITS = 'Waiting for Ada to confirm';

// Each row gives the viewer's id and the three texts they should see. Ada is eliminated and Bea
// dealt the blow. The host isn't among the players, so they may answer for Ada, while Eve has a
// seat but no part in it.
test.each([
  ['ada', 'You have been eliminated!', 'Bea dealt the final blow.', ASKED],
  ['bea', "Ada's HP reached 0", 'You dealt the final blow.', WAITS],
  ['host', "Ada's HP reached 0", 'Bea dealt the final blow.', ASKED],
  ['eve', "Ada's HP reached 0", 'Bea dealt the final blow.', WAITS],
])('%s sees what an elimination asks of them', async (playerId, ...lines) => {
  fakeConnection.setConnected(true);
  useGameStore.getState().joinGame('HEARTH', playerId);
  // Some services set `isEliminated` before the question has been answered.
  const players = ['ada', 'bea', 'eve'].map((id) => ({ id, isEliminated: id === 'ada' }));
  fakeConnection.tell('game:state', { roomCode: 'HEARTH', hostId: 'host', players });
  render(<EliminationDialog />);
  const pending = {
    eliminatedId: 'ada',
    eliminatedName: 'Ada',
    eliminatedBy: 'bea',
    eliminatedByName: 'Bea',
  };
  act(() => fakeConnection.tell('game:elimination_pending', pending));
  for (const line of lines) expect(text()).toContain(line);
  expect(text()).not.toContain('No answer in');
  // The remaining 1500 ms are rounded up to 2 seconds. After 5 more seconds the deadline is long
  // past, and the count stops at 0 instead of going negative.
  act(() => fakeConnection.tell('game:elimination_pending', { ...pending, expiresAt: Date.now() + 1500 }));
  expect(text()).toContain('No answer in 2s ends the game with no result recorded.');
  pass(5);
  expect(text()).toContain('No answer in 0s');

  // Escape must not dismiss the question: for those who are asked, both answers are still there
  // afterwards.
  pressKey('Escape');
  const buttons = [...document.querySelectorAll('[role=dialog] button')];
  expect(buttons).toHaveLength(lines.includes(ASKED) ? 2 : 0);
  // Players who only wait have nothing to press, so their rows end here.
  if (!buttons.length) return;
  await press('Not eliminated (restore 1 HP)');
  expect(fakeConnection.sent.at(-1)?.[0]).toBe('game:cancel_elimination');
  expect(document.querySelector('[role=dialog]')).toBeNull();
});
