/*
 * Delivers four offers from one opponent to a session and records after each which peer
 * connections are still open.
 */
import { expect, test, vi } from 'vitest';
import { fakeConnection } from '../../core/testing/fake-connection';
import { endPeerSession, startPeerSession } from './peer-session';

vi.mock('../../core/realtime/game-socket', () => import('../../core/testing/fake-game-socket'));
// This `publishLocalMedia` never calls `onPublished`, so the session doesn't announce itself and
// only reacts to the offers below.
vi.mock('./local-media', () => ({ localTracks: () => ({}), publishLocalMedia: () => () => {} }));

test('a player who reloads the page gets a new connection, and keeps it for later offers', async () => {
  const connections: FakePeerConnection[] = [];
  class FakePeerConnection {
    signalingState = 'stable';
    remoteDescription: object | null = null;
    constructor() {
      connections.push(this);
    }
    getTransceivers = () => [];
    async setLocalDescription() {}
    async setRemoteDescription(description: object) {
      this.remoteDescription = description;
    }
    close() {
      this.signalingState = 'closed';
    }
  }
  vi.stubGlobal('RTCPeerConnection', FakePeerConnection);
  const events = { onRemoteStream() {}, onRemoteStreamEnded() {} };
  startPeerSession('R1', [{ playerId: 'a', isPolite: true, events }]);

  const open: number[][] = [];
  // The number becomes the session id in the `o=` line, which stands for one load of the
  // opponent's page.
  for (const page of [1, 1, 2, 2]) {
    const sdp = `v=0\r\no=- ${page} 2 IN IP4 127.0.0.1\r\n`;
    fakeConnection.tell('webrtc:signal', { from: 'a', description: { type: 'offer', sdp } });
    await new Promise((resolve) => setTimeout(resolve));
    open.push(connections.flatMap(({ signalingState }, n) => (signalingState === 'closed' ? [] : [n])));
  }
  // Connections are numbered in the order of their creation. The second offer keeps connection 0;
  // the third has session id 2 instead of 1, so 0 is closed and 1 takes over, and the fourth keeps
  // 1.
  expect(open).toEqual([[0], [0], [1], [1]]);
  endPeerSession();
});
