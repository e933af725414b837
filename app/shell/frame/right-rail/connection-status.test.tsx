/*
 * Takes RailStatus through changes of the socket and the network and checks the status text after
 * each one. The socket module is replaced by a fake, and navigator.onLine is stubbed.
 */
import { act } from 'react';
import { expect, test, vi } from 'vitest';
import { fakeConnection } from '../../../core/testing/fake-connection';
import { render } from '../../../core/testing/render';
import { RailStatus } from './rail-status';

vi.mock(
  '../../../core/realtime/socket',
  async () => (await import('../../../core/testing/fake-connection')).fakeSocketModule,
);

const setNetwork = (event: 'online' | 'offline') => {
  // The property has to change before the event is sent, because the status is read from
  // navigator.onLine when the event arrives.
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(event === 'online');
  window.dispatchEvent(new Event(event));
};

test('without a network the status is offline, even if the socket still counts as connected', () => {
  const { host } = render(<RailStatus />);
  const statusAfter = (change: () => void) => {
    act(change);
    return host.querySelector('[role="status"]')?.textContent;
  };
  expect(statusAfter(() => {})).toBe('Connecting');
  expect(statusAfter(() => fakeConnection.setConnected(true))).toBe('Online');
  // The fake socket is still connected at this point, so the network has to take precedence.
  expect(statusAfter(() => setNetwork('offline'))).toBe('Offline');
  expect(statusAfter(() => setNetwork('online'))).toBe('Online');
  expect(statusAfter(() => fakeConnection.setConnected(false))).toBe('Connecting');
});
