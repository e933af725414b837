import { PeerEvents } from '#shared/api/peer-signalling';
import { type GameSocket, getGameSocket } from '../../core/realtime/game-socket';
import { handleEvents } from '../../core/realtime/handle-events';
import { sessionSignal } from '../../core/session/session';
import { localTracks, publishLocalMedia } from './local-media';
import { admitObservers } from './observer-channel';
import { connectToOpponent, type OpponentEvents } from './opponent-connection';

/**
 * The cameras and voices of a match: one session at a time, from the moment at which two players sit at the table until
 * the page leaves it.
 */
let endCurrent = () => {};

function openSession(roomCode: string, isPolite: boolean, events: OpponentEvents): () => void {
  // The room's connection may be replaced before the session ends, and what listens must go from this one.
  const socket = getGameSocket();

  /** What can't be said now would be out of date later, and is said anew when the service is back. */
  const say: GameSocket['emit'] = (...message) => {
    if (socket.connected) socket.emit(...message);
    return socket;
  };
  const signalReady = () => say('webrtc:ready', { roomCode });

  const opponent = connectToOpponent({
    isPolite,
    localTracks,
    isServiceReached: () => socket.connected,
    sendDescription: (description) => say('webrtc:signal', { roomCode, description }),
    sendCandidate: (candidate) => say('webrtc:ice_candidate', { roomCode, candidate }),
    askForOffer: signalReady,
    events,
  });

  const observers = admitObservers(socket);

  const stopMedia = publishLocalMedia(async (tracks) => {
    await Promise.all([opponent.attach(tracks), observers.showTracks()]);
  });

  const removeHandlers = handleEvents(
    socket,
    {
      'webrtc:signal': ({ description }) => opponent.receive(description),
      'webrtc:ice_candidate': ({ candidate }) => opponent.addCandidate(candidate),
      'webrtc:peer_ready': opponent.opponentIsReady,
      connect() {
        console.info('[WebRTC] Socket reconnected — re-signaling ready for room:', roomCode);
        signalReady();
        opponent.serviceIsBack();
      },
    },
    PeerEvents,
  );
  // The cameras take their time to start, and what they show needs no other offer.
  signalReady();

  return () => {
    removeHandlers();
    stopMedia();
    opponent.end();
    observers.end();
  };
}

/** @param polite Whether this side gives way when both make an offer at once: one of the two must. */
export function startPeerSession(roomCode: string, polite: boolean, events: OpponentEvents): void {
  endPeerSession();
  endCurrent = openSession(roomCode, polite, events);
  // No camera stays on after signing out, whatever the page does then.
  sessionSignal().addEventListener('abort', endPeerSession);
}

export function endPeerSession(): void {
  endCurrent();
  endCurrent = () => {};
}
