import { PeerEvents } from '#shared/api/peer-signalling';
import { type GameSocket, getGameSocket } from '../../core/realtime/game-socket';
import { handleEvents } from '../../core/realtime/handle-events';
import { sessionSignal } from '../../core/session/session';
import { localTracks, publishLocalMedia } from './local-media';
import { admitObservers } from './observer-channel';
import { connectToPlayer, type PlayerMediaEvents } from './player-connection';

/** Another player of the match. */
export interface Peer {
  playerId: string;
  /** Whether this side gives way when both make an offer at once: one of the two must. */
  isPolite: boolean;
  /** At a table of more than two: whether neither of the two is the player who calls the others. */
  isThirdParty?: boolean;
  events: PlayerMediaEvents;
}

/**
 * The cameras and voices of a match: one session at a time, from the moment at which two players sit at the table until
 * the page leaves it.
 */
let endCurrent = () => {};

function openSession(roomCode: string, peers: readonly Peer[]): () => void {
  // The room's connection may be replaced before the session ends, and what listens must go from this one.
  const socket = getGameSocket();

  /** What can't be said now would be out of date later, and is said anew when the service is back. */
  const say: GameSocket['emit'] = (...message) => {
    if (socket.connected) socket.emit(...message);
    return socket;
  };
  const connections = new Map(
    peers.map(({ playerId, isPolite, isThirdParty = false, events }) => {
      // The only other player needn't be named.
      const address = peers.length > 1 ? { roomCode, to: playerId } : { roomCode };
      const connection = connectToPlayer({
        isPolite,
        isThirdParty,
        localTracks,
        isServiceReached: () => socket.connected,
        sendDescription: (description) => say('webrtc:signal', { ...address, description }),
        sendCandidate: (candidate) => say('webrtc:ice_candidate', { ...address, candidate }),
        askForOffer: () => say('webrtc:ready', address),
        events,
      });
      return [playerId, connection];
    }),
  );
  const all = [...connections.values()];
  const [first] = all;
  /** Services that know tables of two alone don't say from whom something comes. */
  const connectionTo = (playerId?: string) =>
    all.length > 1 && playerId !== undefined ? connections.get(playerId) : first;

  /** The offers go first: other clients answer "ready" with an offer of their own, which would cross ours. */
  async function signalReady(): Promise<void> {
    await Promise.all(all.map((connection) => connection.offerIfApart()));
    say('webrtc:ready', { roomCode });
  }

  const observers = admitObservers(socket);

  const stopMedia = publishLocalMedia({
    async send(tracks) {
      await Promise.all([...all.map((connection) => connection.attach(tracks)), observers.showTracks()]);
    },
    onPublished() {
      for (const connection of all) connection.weArePublished();
      void signalReady();
    },
  });

  const removeHandlers = handleEvents(
    socket,
    {
      'webrtc:signal': ({ from, description }) => connectionTo(from)?.receive(description),
      'webrtc:ice_candidate': ({ from, candidate }) => connectionTo(from)?.addCandidate(candidate),
      'webrtc:peer_ready': (sender) => connectionTo(sender?.from)?.playerIsReady(),
      connect() {
        console.info('[WebRTC] Socket reconnected — re-signaling ready for room:', roomCode);
        void signalReady();
      },
    },
    PeerEvents,
  );

  return () => {
    removeHandlers();
    stopMedia();
    for (const connection of all) connection.end();
    observers.end();
  };
}

export function startPeerSession(roomCode: string, peers: readonly Peer[]): void {
  endPeerSession();
  endCurrent = openSession(roomCode, peers);
  // No camera stays on after signing out, whatever the page does then.
  sessionSignal().addEventListener('abort', endPeerSession);
}

export function endPeerSession(): void {
  endCurrent();
  endCurrent = () => {};
}
