import { expect, test, vi } from 'vitest';
import { negotiate } from './negotiation';

test.each([
  [3, true],
  // The browser would be busy for minutes.
  [5000, false],
])('an offer of %i pictures and voices is taken: %s', async (count, isTaken) => {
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
  receive({ type: 'offer', sdp: `v=0\r\n${'m=video 9 UDP/TLS/RTP/SAVPF 96\r\n'.repeat(count)}` });
  await new Promise((resolve) => setTimeout(resolve));
  expect(setRemoteDescription.mock.calls.length > 0).toBe(isTaken);
});
