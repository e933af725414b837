/*
 * Drives an observer session through a fake socket and fake peer connections, without a network or
 * real waiting. Messages from players are injected with `tell`, and what the session sends is read
 * from `sent`. Connections add themselves to `connections` in the order they are created, so the
 * tests address them by index. State changes are played by hand with `become`, and time moves with
 * `pass`.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { fakeConnection } from '../../../core/testing/fake-connection';
import { startObserving, stopObserving } from './observer-session';

vi.mock('../../../core/realtime/game-socket', () => import('../../../core/testing/fake-game-socket'));

/** The parts of an `RTCPeerConnection` that the session uses. */
class FakePeerConnection {
  signalingState = 'stable';
  iceConnectionState = 'new';
  connectionState = 'new';
  localDescription = { type: 'answer', sdp: 'own' };
  remoteDescription: object | null = null;
  candidates: unknown[] = [];
  onnegotiationneeded = () => {};
  oniceconnectionstatechange: (() => void) | null = null;
  onconnectionstatechange: (() => void) | null = null;

  constructor() {
    connections.push(this);
  }
  async setLocalDescription() {
    this.localDescription = { type: this.remoteDescription ? 'answer' : 'offer', sdp: 'own' };
  }
  async setRemoteDescription(description: object) {
    this.remoteDescription = description;
  }
  async addIceCandidate(candidate: unknown) {
    this.candidates.push(candidate);
  }
  /**
   * Clearing the remote description makes the next `setLocalDescription` produce an offer instead
   * of an answer, so `offersSent` can count restarts.
   */
  restartIce() {
    this.remoteDescription = null;
    this.onnegotiationneeded();
  }
  close() {
    this.signalingState = 'closed';
  }
  /** Changes both states, as browsers do. */
  become(state: string) {
    Object.assign(this, { iceConnectionState: state, connectionState: state });
    this.oniceconnectionstatechange?.();
    this.onconnectionstatechange?.();
  }
}

let connections: FakePeerConnection[] = [];
const { sent, tell, setConnected } = fakeConnection;
const open = () => connections.filter(({ signalingState }) => signalingState !== 'closed').length;
const onState = vi.fn();
/**
 * The async variant also lets promises settle, so `pass(0)` is enough to finish pending
 * negotiation steps.
 */
const pass = (ms: number) => vi.advanceTimersByTimeAsync(ms);

/** Each page of a player has its own session id in the SDP. */
const offer = (fromSocketId: string, fromPlayerId = fromSocketId, session = 1) =>
  tell('webrtc:observe_signal', {
    fromSocketId,
    fromPlayerId,
    description: { type: 'offer', sdp: `v=0\r\no=- ${session} 2 IN IP4 127.0.0.1\r\n` },
  });
const candidate = (fromSocketId: string, name = 'c') =>
  tell('webrtc:observe_ice', { fromSocketId, candidate: { candidate: name } });
const offersSent = () =>
  sent.filter(
    ([event, message]) => event === 'webrtc:observe_signal' && JSON.stringify(message).includes('"offer"'),
  );

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('RTCPeerConnection', FakePeerConnection);
  connections = [];
  setConnected(true);
  startObserving('R1', { onStreams() {}, onState });
  // Starting on a connected socket already asks for offers. That message is cleared so that the
  // tests count later ones.
  sent.length = 0;
  onState.mockClear();
});
afterEach(() => {
  // Stops while the fake clock is still installed, so the session clears its timers on the clock
  // that made them.
  stopObserving();
  vi.useRealTimers();
});

// Early candidates are kept for two players. With entries for a and b, the candidate from c pushes
// out those of a, the oldest, so b's connection gets 1 candidate and a's gets 0.
test('early candidates wait for their offer, up to a maximum number', async () => {
  for (let count = 0; count < 65; count += 1) candidate('a', `${count}`);
  for (const other of ['b', 'c']) candidate(other);
  for (const player of ['b', 'a']) offer(player);
  await pass(0);
  expect(connections.map(({ candidates }) => candidates.length)).toEqual([1, 0]);
  expect(sent.filter(([event]) => event === 'webrtc:observe_signal')).toHaveLength(2);
});

test('two players can be watched, and a new offer by a player replaces the old connection', async () => {
  tell('webrtc:observe_signal', { fromSocketId: 'x', description: { type: 'answer', sdp: '' } });
  expect(connections).toHaveLength(0);
  for (const player of ['a', 'b', 'c']) offer(player);
  expect([connections.length, open()]).toEqual([2, 2]);
  offer('a2', 'a');
  // Same socket and player but another session id in the SDP, so this opens a new connection
  // instead of renegotiating the old one.
  offer('b', 'b', 2);
  expect([connections.length, open()]).toEqual([4, 2]);
  // The first offer of c was refused because both places held unbroken connections. Now the broken
  // one yields its place.
  connections[2]?.become('disconnected');
  offer('c');
  expect([connections.length, open()]).toEqual([5, 2]);
});

test('an interrupted connection is restarted several times before it is given up', async () => {
  offer('a');
  const [peer] = connections;
  peer?.become('connected');
  await pass(14_000);
  // Lost when the timeout for the first connection expires.
  peer?.become('disconnected');
  await pass(5000);
  expect(open()).toBe(1);
  // The wait doubles: 1.5 s times 2, 4 and 8. The 5 s after each loss are the grace period, and
  // the loss after the third restart reports "failed".
  for (const delay of [3000, 6000, 12_000]) {
    await pass(delay - 1);
    const before = offersSent().length;
    await pass(1);
    expect(offersSent().length).toBe(before + 1);
    peer?.become('disconnected');
    await pass(5000);
  }
  expect(onState).toHaveBeenLastCalledWith('failed');
});

test.each([
  ['never connected', () => pass(15_000)],
  ['lost', async () => connections[0]?.become('failed')],
  [
    'disconnected for good',
    async () => {
      connections[0]?.become('connected');
      // 5 s of grace, 3 s before the restart and 15 s for the restart to work make 23 s, so the 30
      // s below are enough.
      connections[0]?.become('disconnected');
      await pass(30_000);
    },
  ],
  [
    'disconnected for good, while the other player comes back',
    async () => {
      offer('b');
      for (const state of ['connected', 'disconnected']) for (const peer of connections) peer.become(state);
      await pass(10_000);
      // This resets the restart count that both players share. Player a, restarted after 8 s, must
      // still be given up after 23 s, which works because that check compares the player's own
      // count.
      connections[1]?.become('connected');
      await pass(20_000);
    },
  ],
])('a player who is %s is removed and asked for a new offer', async (_, lose) => {
  offer('a');
  await lose();
  expect(connections[0]?.signalingState).toBe('closed');
  expect(sent.filter(([event]) => event === 'game:observe')).toHaveLength(1);
});
