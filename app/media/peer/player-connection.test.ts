/*
 * Runs `connectToPlayer` against a fake connection that stays in the state "new", and counts
 * offers and requests for one as fake time passes. Both sides go through the same steps: "ready"
 * at 2000 ms, publishing at 4000 ms, a last look at 14,000 ms. The counts are cumulative, so the
 * order of these steps matters.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { connectToPlayer } from './player-connection';

/** An `RTCPeerConnection` whose offers are never answered. */
class LonelyConnection {
  signalingState = 'stable';
  connectionState = 'new';
  localDescription: object | null = null;
  onnegotiationneeded?: () => void;
  getStats = async () => new Map();
  close = () => {};

  addTransceiver(): object {
    // Deferred, because `connectToPlayer` adds its transceivers before it calls `negotiate`; a
    // synchronous call would come too early.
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
  [
    'the impolite side makes an offer at once, and another one when both sides have media',
    false,
    [1, 1, 3],
    0,
  ],
  ['the polite side only asks for an offer', true, [0, 0, 0], 1],
])('%s', async (_, isPolite, expected, asked) => {
  const sendDescription = vi.fn();
  const askForOffer = vi.fn();
  const connection = connectToPlayer({
    ...{ isPolite, isThirdParty: false, sendDescription, askForOffer },
    localTracks: () => ({}),
    isServiceReached: () => true,
    sendCandidate: () => {},
    events: { onRemoteStream: () => {}, onRemoteStreamEnded: () => {} },
  });
  const offersAfter = async (ms: number) => {
    await vi.advanceTimersByTimeAsync(ms);
    return sendDescription.mock.calls.length;
  };
  const atStart = await offersAfter(2000);
  connection.playerIsReady();
  const beforePublishing = await offersAfter(2000);
  connection.weArePublished();
  // Offers at 4000 ms, which moves the retry from 8000 to 12,000 ms. The next one would be due at
  // 20,000 ms, after the last look.
  await connection.offerIfApart();
  // The third offer repeats the second, which wasn't answered.
  expect([atStart, beforePublishing, await offersAfter(10_000)]).toEqual(expected);
  expect(askForOffer).toHaveBeenCalledTimes(asked);
  connection.end();
});
