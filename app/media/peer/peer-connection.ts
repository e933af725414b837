import type { PeerCandidate } from '#shared/api/peer-signalling';

const ICE_SERVERS = ['stun:stun.l.google.com:19302', 'stun:stun1.l.google.com:19302'];

/** A way to another page, which is to be told of each candidate by which it may reach this one. */
export function createPeerConnection(tell: (candidate: PeerCandidate) => void): RTCPeerConnection {
  const connection = new RTCPeerConnection({
    iceServers: ICE_SERVERS.map((urls) => ({ urls })),
    // No `iceCandidatePoolSize`: with a pool, Chromium sometimes never gathers any candidates for its answer.
    // One path for all there is to send, so that nothing waits for a second one.
    bundlePolicy: 'max-bundle',
  });
  connection.onicecandidate = ({ candidate }) => {
    // The last one is empty, and says only that it is.
    if (!candidate?.candidate) return;
    const { sdpMid, sdpMLineIndex, usernameFragment } = candidate;
    tell({ candidate: candidate.candidate, sdpMid, sdpMLineIndex, usernameFragment });
  };
  return connection;
}
