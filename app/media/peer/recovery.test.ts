/*
 * Sets the connection state by hand and checks which callbacks `keepConnected` makes, and in what
 * order. The steps share one restart counter, so they can't be reordered: three failures use up
 * the restarts and the fourth gives up.
 */
import { expect, test, vi } from 'vitest';
import { keepConnected } from './recovery';

test('ICE restarts after a lost connection are scheduled with growing delays, which a new connection resets', () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  const connection = { connectionState: 'new', onconnectionstatechange: () => {} };
  const heard: string[] = [];
  keepConnected(connection as unknown as RTCPeerConnection, {
    seekIn: (ms) => heard.push(`seek in ${ms}`),
    onState: (state) => heard.push(state),
    onLost: () => heard.push('lost'),
  });
  const after = (state: RTCPeerConnectionState) => {
    connection.connectionState = state;
    connection.onconnectionstatechange();
    // Empties the log while returning it, so each step sees only its own callbacks.
    return heard.splice(0);
  };

  expect(after('disconnected')).toEqual(['disconnected', 'seek in 5000']);
  for (const [attempt, delayMs] of [3000, 6000, 12_000].entries()) {
    expect(after('failed')).toEqual(['failed', `reconnecting:${attempt + 1}`, `seek in ${delayMs}`]);
  }
  expect(after('failed')).toEqual(['failed', 'reconnect_failed', 'lost']);
  expect(after('connected')).toEqual(['connected']);
  expect(after('failed')).toEqual(['failed', 'reconnecting:1', 'seek in 3000']);
});
