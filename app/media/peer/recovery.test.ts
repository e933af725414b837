import { beforeEach, expect, test, vi } from 'vitest';
import { keepConnected } from './recovery';

beforeEach(() => {
  vi.useFakeTimers();
  vi.spyOn(console, 'warn').mockReturnValue();
});

/** A connection whose state the test decides. */
function watch() {
  const connection = { connectionState: 'new', onconnectionstatechange: () => {} };
  const heard: string[] = [];
  const giveUp = keepConnected(connection as unknown as RTCPeerConnection, {
    restart: () => heard.push('restart'),
    onState: (state) => heard.push(state),
    onLost: () => heard.push('lost'),
  });
  return {
    giveUp,
    become(state: RTCPeerConnectionState) {
      connection.connectionState = state;
      connection.onconnectionstatechange();
    },
    /** What has happened since, at last after the given time. */
    after(ms: number) {
      vi.advanceTimersByTime(ms);
      return heard.splice(0);
    },
  };
}

test('a lost connection is sought for ever longer, until it stands again', () => {
  const { become, after } = watch();
  for (const [attempt, delayMs] of [3000, 6000, 12_000].entries()) {
    become('failed');
    expect(after(delayMs - 1)).toEqual(['failed', `reconnecting:${attempt + 1}`]);
    expect(after(1)).toEqual(['restart']);
  }
  become('failed');
  expect(after(0)).toEqual(['failed', 'reconnect_failed', 'lost']);
  expect(after(60_000)).toEqual([]);

  become('connected');
  become('failed');
  expect(after(0)).toEqual(['connected', 'failed', 'reconnecting:1']);
});

test('a short gap is left to the browser, and a session that is over to nobody', () => {
  const { become, after, giveUp } = watch();
  become('disconnected');
  after(4999);
  become('connected');
  expect(after(5000)).toEqual(['connected']);

  become('disconnected');
  expect(after(5000)).toEqual(['disconnected', 'restart']);
  become('failed');
  giveUp();
  expect(after(60_000)).toEqual(['failed', 'reconnecting:1']);
});
