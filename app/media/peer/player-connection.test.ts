import { beforeEach, expect, test, vi } from 'vitest';
import { connectToPlayer } from './player-connection';

/** A connection on which nobody ever answers. */
class LonelyConnection {
  signalingState = 'stable';
  connectionState = 'new';
  localDescription: object | null = null;
  onnegotiationneeded?: () => void;
  getStats = async () => new Map();
  close = () => {};

  addTransceiver(): object {
    queueMicrotask(() => this.onnegotiationneeded?.());
    return { sender: { replaceTrack: async () => {} } };
  }
  async setLocalDescription(): Promise<void> {
    this.signalingState = 'have-local-offer';
    this.localDescription = { type: 'offer', sdp: '' };
  }
}

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('RTCPeerConnection', LonelyConnection);
  vi.spyOn(console, 'info').mockReturnValue();
});

test.each([
  ['the side that goes first offers at once, and again when both are there', false, [1, 1, 2]],
  ['the other one waits for that', true, [0, 0, 0]],
])('%s', async (_, isPolite, expected) => {
  const sendDescription = vi.fn();
  const connection = connectToPlayer({
    ...{ isPolite, isThirdParty: false, sendDescription },
    localTracks: () => ({}),
    isServiceReached: () => true,
    sendCandidate: () => {},
    askForOffer: () => expect.unreachable(),
    events: { onRemoteStream: () => {}, onRemoteStreamEnded: () => {} },
  });
  const offers = async () => {
    await vi.advanceTimersByTimeAsync(5000);
    return sendDescription.mock.calls.length;
  };
  const atStart = await offers();
  connection.playerIsReady();
  const beforePublishing = await offers();
  connection.weArePublished();
  expect([atStart, beforePublishing, await offers()]).toEqual(expected);
  connection.end();
});
