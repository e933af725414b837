/*
 * Checks that a connected board tells a playing camera from one that has stopped, by moving the
 * video's position by hand under fake timers.
 */
import { act } from 'react';
import { beforeEach, expect, test, vi } from 'vitest';
import { render } from '../../core/testing/render';
import { PeerBoard } from './peer-board';

beforeEach(() => {
  // Faked before rendering, so the component's timers obey the test. Vitest runs the returned
  // function after each test.
  vi.useFakeTimers();
  return () => void vi.useRealTimers();
});

test('a board whose camera stops shows that there is no picture while the player stays connected', () => {
  // Has just the fields of a live video track, plus events.
  const track = Object.assign(new EventTarget(), { kind: 'video', readyState: 'live', muted: false });
  const { host } = render(
    <PeerBoard
      side="magenta"
      stream={new MediaStream([track as never])}
      voice={null}
      isConnected
      reconnectState={null}
      player={{ id: 'marlo', displayName: 'Marlo' }}
      label="Marlo's Board"
      vacancy=""
    />,
  );
  const video = host.querySelector('video');
  const pass = (ms: number) => act(() => vi.advanceTimersByTime(ms));
  expect(host.textContent).toContain('LIVE');
  for (let second = 1; second < 10; second++) {
    // A growing position is what a playing video looks like, so LIVE has to stay.
    Object.assign(video ?? {}, { currentTime: second });
    pass(1000);
    expect(host.textContent).toContain('LIVE');
  }
  // The position now rests at 9 while `isConnected` is still set.
  pass(4000);
  expect(host.textContent).toContain('No picture from Marlo');
  expect(host.textContent).not.toContain('LIVE');
});
