/*
 * Follows the board through a faked socket: connecting twice, an interruption, and leaving. The
 * steps build on each other in a single test, since each expectation depends on the state that the
 * earlier ones left.
 */
import { expect, test, vi } from 'vitest';
import { fakeConnection } from '../../core/testing/fake-connection';
import { useLfgStore } from './lfg-store';

vi.mock(
  '../../core/realtime/socket',
  async () => (await import('../../core/testing/fake-connection')).fakeSocketModule,
);

const { connect, disconnect } = useLfgStore.getState();
const { sent, setConnected, tell } = fakeConnection;

test('the board is followed once, again after every interruption, and not after leaving it', () => {
  setConnected(true);
  connect('p1');
  connect('p1');
  setConnected(false);
  expect(useLfgStore.getState().status).toBe('offline');
  setConnected(true);
  // One for the first connection and one for the return after the interruption; the repeated
  // `connect` adds none.
  expect(sent).toEqual(Array(2).fill(['lfg:subscribe', { playerId: 'p1' }]));
  expect(useLfgStore.getState().status).toBe('live');

  const listing = (id: string, expiresAt: number) => ({ id, playerId: 'p2', expiresAt });
  tell('lfg:listings', [listing('old', Date.now() - 1), listing('new', Date.now() + 60_000)]);
  expect(useLfgStore.getState().listings).toMatchObject([{ id: 'new' }]);

  disconnect();
  tell('lfg:listings', []);
  // The listing from before is still there: the empty list came when nobody listened any more.
  expect(useLfgStore.getState()).toMatchObject({ isConnected: false, status: 'offline', listings: [{}] });
});
