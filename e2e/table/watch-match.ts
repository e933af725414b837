/*
 * Receives the video of a match's players over one peer connection per player. After connecting,
 * it announces itself as observer; the players' offers then arrive by socket and are answered,
 * with ICE candidates exchanged alongside. Connections are keyed by the sender's socket id, which
 * is also the address for replies.
 */
import { getConnectedGameSocket } from '../../app/core/realtime/game-socket';
import { beginSession } from '../../app/core/session/session';

export interface Watcher {
  token: string;
  playerId: string;
  roomCode: string;
}

/** Watches a match like a tournament's host: answers the offers of the players' pages, and sends no media. */
export function watchMatch(watcher: Watcher, show: (stream: MediaStream) => void): void {
  beginSession({ ...watcher, remember: false });
  const socket = getConnectedGameSocket();
  const connections = new Map<string, RTCPeerConnection>();

  // Creates the connection on first use, so an offer and the candidates from the same socket share
  // one. A new socket id gets a new connection.
  function connectionTo(targetSocketId: string): RTCPeerConnection {
    const known = connections.get(targetSocketId);
    if (known) return known;
    const connection = new RTCPeerConnection();
    connections.set(targetSocketId, connection);
    connection.onicecandidate = ({ candidate }) => {
      if (!candidate?.candidate) return;
      const { sdpMid, sdpMLineIndex } = candidate;
      const told = { candidate: candidate.candidate, sdpMid, sdpMLineIndex };
      socket.emit('webrtc:observe_ice', { targetSocketId, candidate: told });
    };
    connection.ontrack = ({ track }) => {
      // Audio tracks are ignored, and `show` gets a separate stream for each video track.
      if (track.kind === 'video') show(new MediaStream([track]));
    };
    return connection;
  }

  socket.on('webrtc:observe_signal', async ({ fromSocketId, description }) => {
    const connection = connectionTo(fromSocketId);
    await connection.setRemoteDescription(description);
    // Without an argument this creates the answer, because the offer has just been applied.
    await connection.setLocalDescription();
    const { type = 'answer', sdp = '' } = connection.localDescription ?? {};
    socket.emit('webrtc:observe_signal', { targetSocketId: fromSocketId, description: { type, sdp } });
  });
  socket.on('webrtc:observe_ice', ({ fromSocketId, candidate }) =>
    connectionTo(fromSocketId).addIceCandidate(candidate),
  );
  // Runs again after a reconnection, so the observer is announced anew.
  socket.on('connect', () => {
    socket.emit('game:observe', { roomCode: watcher.roomCode, observerId: 'host' });
  });
}
