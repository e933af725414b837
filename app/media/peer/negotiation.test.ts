/*
 * Feeds `receive` offers of different sizes through a fake connection and checks whether they get
 * as far as `setRemoteDescription`.
 */
import { expect, test, vi } from 'vitest';
import { negotiate } from './negotiation';

const MEDIA_LINE = 'm=video 9 UDP/TLS/RTP/SAVPF 96\r\n';

// The candidates case has no media line, so only the length limit can refuse it: 5000 lines of 46
// characters make 230,000, above 50,000.
test.each([
  ['three media lines', MEDIA_LINE.repeat(3), true],
  // Such an offer would block the browser for minutes.
  ['thousands of media lines', MEDIA_LINE.repeat(5000), false],
  ['thousands of candidates', 'a=candidate:1 1 udp 1 10.0.0.1 4000 typ host\r\n'.repeat(5000), false],
])('an offer with %s is accepted only if it has the size of a match', async (_what, lines, isTaken) => {
  const setRemoteDescription = vi.fn(async () => {});
  const connection = { signalingState: 'stable', setRemoteDescription, setLocalDescription: async () => {} };
  const { receive } = negotiate({
    connection: connection as Partial<RTCPeerConnection> as RTCPeerConnection,
    isPolite: true,
    isLost: () => false,
    canSend: () => true,
    send: () => {},
    names: { offer: '', signal: '', candidate: '' },
  });
  receive({ type: 'offer', sdp: `v=0\r\n${lines}` });
  // `receive` returns nothing to await, so this gives its queued steps time to run before the
  // calls are counted.
  await new Promise((resolve) => setTimeout(resolve));
  expect(setRemoteDescription.mock.calls.length > 0).toBe(isTaken);
});
