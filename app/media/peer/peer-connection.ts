import type { PeerCandidate } from '#shared/api/peer-signalling';

const ICE_SERVERS = ['stun:stun.l.google.com:19302', 'stun:stun1.l.google.com:19302'];

/** Creates a connection that passes each of its ICE candidates to `tell`. */
export function createPeerConnection(tell: (candidate: PeerCandidate) => void): RTCPeerConnection {
  const connection = new RTCPeerConnection({
    iceServers: ICE_SERVERS.map((urls) => ({ urls })),
    // No `iceCandidatePoolSize`: with a pool, Chromium sometimes never gathers any candidates for its answer.
    //
    // Use one transport for all tracks, so that none has to wait for a second one.
    bundlePolicy: 'max-bundle',
  });
  connection.onicecandidate = ({ candidate }) => {
    // The browser marks the end of the candidates with an empty one.
    if (!candidate?.candidate) return;
    const { sdpMid, sdpMLineIndex, usernameFragment } = candidate;
    tell({ candidate: candidate.candidate, sdpMid, sdpMLineIndex, usernameFragment });
  };
  return connection;
}
