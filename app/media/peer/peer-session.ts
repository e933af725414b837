import { type PeerDescription, PeerEvents } from '#shared/api/peer-signalling';
import { type GameSocket, getGameSocket } from '../../core/realtime/game-socket';
import { handleEvents } from '../../core/realtime/handle-events';
import { sessionSignal } from '../../core/session/session';
import { localTracks, publishLocalMedia } from './local-media';
import { admitObservers } from './observer-channel';
import { connectToPlayer, type PlayerConnection, type PlayerMediaEvents } from './player-connection';

export interface Peer {
  playerId: string;
  /**
   * Whether our side withdraws its offer when both make one at the same time. Exactly one of the two sides has to be
   * polite.
   */
  isPolite: boolean;
  /**
   * With more than two players, the one with the lowest id makes the offers to all others. This is true if neither side
   * is that player.
   */
  isThirdParty?: boolean;
  events: PlayerMediaEvents;
}

/**
 * Ends the current session. A session holds the peer connections and local media of a match, from the moment a second
 * player is at the table until the page leaves the match. There is at most one.
 */
let endCurrent = () => {};

function openSession(roomCode: string, peers: readonly Peer[]): () => void {
  // The socket may be replaced before the session ends, and the handlers have to be removed from this one.
  const socket = getGameSocket();

  /**
   * Don't let the socket buffer messages while it is disconnected: they would be outdated, and signalling starts again
   * on `connect`.
   */
  const say: GameSocket['emit'] = (...message) => {
    if (socket.connected) socket.emit(...message);
    return socket;
  };

  function connect({ playerId, isPolite, isThirdParty = false, events }: Peer): PlayerConnection {
    // With two players, the service knows the recipient.
    const address = peers.length > 1 ? { roomCode, to: playerId } : { roomCode };
    return connectToPlayer({
      isPolite,
      isThirdParty,
      localTracks,
      isServiceReached: () => socket.connected,
      sendDescription: (description) => say('webrtc:signal', { ...address, description }),
      sendCandidate: (candidate) => say('webrtc:ice_candidate', { ...address, candidate }),
      askForOffer: () => say('webrtc:ready', address),
      events,
    });
  }

  const connections = new Map(peers.map((peer) => [peer, connect(peer)]));
  const all = () => [...connections.values()];
  /** Some versions of the service support only two players, and don't send `from`. */
  const sender = (from?: string) =>
    peers.length > 1 && from !== undefined ? peers.find(({ playerId }) => playerId === from) : peers[0];
  const connectionTo = (from?: string) => {
    const peer = sender(from);
    return peer && connections.get(peer);
  };

  function receive(description: PeerDescription, from?: string): void {
    const peer = sender(from);
    const connection = connectionTo(from);
    if (peer && connection?.isOutdatedBy(description)) {
      connection.end();
      connections.set(peer, connect(peer));
    }
    connectionTo(from)?.receive(description);
  }

  /** Send the offers before "ready": other clients answer "ready" with an offer, which would collide with ours. */
  async function signalReady(): Promise<void> {
    await Promise.all(all().map((connection) => connection.offerIfApart()));
    say('webrtc:ready', { roomCode });
  }

  const observers = admitObservers(socket);

  const stopMedia = publishLocalMedia({
    async send(tracks) {
      await Promise.all([...all().map((connection) => connection.attach(tracks)), observers.showTracks()]);
    },
    onPublished() {
      for (const connection of all()) connection.weArePublished();
      void signalReady();
    },
  });

  const removeHandlers = handleEvents(
    socket,
    {
      'webrtc:signal': ({ from, description }) => receive(description, from),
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
    for (const connection of all()) connection.end();
    observers.end();
  };
}

export function startPeerSession(roomCode: string, peers: readonly Peer[]): void {
  endPeerSession();
  endCurrent = openSession(roomCode, peers);
  // Signing out has to turn the cameras off, even if the page doesn't leave the match.
  sessionSignal().addEventListener('abort', endPeerSession);
}

export function endPeerSession(): void {
  endCurrent();
  endCurrent = () => {};
}
