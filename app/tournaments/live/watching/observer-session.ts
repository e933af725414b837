import { type PeerCandidate, type PeerDescription, PeerEvents } from '#shared/api/peer-signalling';
import { SECOND_MS } from '#shared/lib/dates';
import { getConnectedGameSocket } from '../../../core/realtime/game-socket';
import { handleEvents } from '../../../core/realtime/handle-events';
import { sessionSignal } from '../../../core/session/session';
import { type Negotiation, negotiate } from '../../../media/peer/negotiation';
import { newPeerConnection } from '../../../media/peer/peer-connection';
import { MAX_ICE_RESTARTS } from '../../../media/peer/recovery';

const PEERS_MAX = 2;
const GRACE_MS = 5 * SECOND_MS;
const FIRST_CONNECTION_MS = 15 * SECOND_MS;
/** Of one player whose offer hasn't come yet. */
const EARLY_CANDIDATES_MAX = 64;

export interface PlayerFeed {
  socketId: string;
  playerId: string;
  stream: MediaStream;
}

interface ObserverCallbacks {
  onStreams(feeds: PlayerFeed[]): void;
  /** Hears "failed" when a lost player is given up. */
  onState?(state: RTCPeerConnectionState): void;
}

interface ObserverPeer extends Negotiation {
  socketId: string;
  playerId: string;
  connection: RTCPeerConnection;
  /** By which the player's page tells one of its connections from the next. */
  sessionId: string | undefined;
  stream: MediaStream | null;
  wasConnected: boolean;
}

const sessionIdOf = ({ sdp }: PeerDescription) => /^o=\S+ (\d+)/m.exec(sdp)?.[1];
const isBroken = (state: string) => ['failed', 'closed', 'disconnected'].includes(state);
const isReached = ({ iceConnectionState }: RTCPeerConnection) =>
  iceConnectionState === 'connected' || iceConnectionState === 'completed';

function openSession(roomCode: string, { onStreams, onState }: ObserverCallbacks): () => void {
  const socket = getConnectedGameSocket();
  let peers: readonly ObserverPeer[] = [];
  /** What came before the offer that it belongs to, by the player's socket. */
  const early = new Map<string, PeerCandidate[]>();
  const timers = new Set<ReturnType<typeof setTimeout>>();
  let restarts = 0;

  const find = (socketId: string) => peers.find((peer) => peer.socketId === socketId);
  const tellStreams = () =>
    onStreams(
      peers.flatMap(({ socketId, playerId, stream }) => (stream ? [{ socketId, playerId, stream }] : [])),
    );

  /** Does it then, if the player is still there. */
  function later(ms: number, peer: ObserverPeer, act: () => void): void {
    const timer = setTimeout(() => {
      timers.delete(timer);
      if (peers.includes(peer)) act();
    }, ms);
    timers.add(timer);
  }

  function close({ connection, stream }: ObserverPeer): void {
    Object.assign(connection, { onicecandidate: null, ontrack: null, onnegotiationneeded: null });
    Object.assign(connection, { oniceconnectionstatechange: null, onconnectionstatechange: null });
    for (const track of stream?.getTracks() ?? []) track.onended = null;
    connection.close();
  }

  function remove(peer: ObserverPeer): void {
    if (!peers.includes(peer)) return;
    peers = peers.filter((other) => other !== peer);
    close(peer);
    early.delete(peer.socketId);
    tellStreams();
  }

  function restart(peer: ObserverPeer): void {
    if (restarts >= MAX_ICE_RESTARTS) {
      onState?.('failed');
      return;
    }
    restarts += 1;
    later(1.5 * SECOND_MS * 2 ** restarts, peer, () => {
      // The offer that this takes goes out by itself.
      if (!isReached(peer.connection)) peer.connection.restartIce();
    });
  }

  function take(peer: ObserverPeer, track: MediaStreamTrack): void {
    const stream = peer.stream ?? new MediaStream();
    peer.stream = stream;
    stream.addTrack(track);
    track.onended = () => {
      stream.removeTrack(track);
      tellStreams();
    };
    tellStreams();
  }

  function open(socketId: string, playerId: string, description: PeerDescription): ObserverPeer {
    const connection = newPeerConnection((candidate) =>
      socket.emit('webrtc:observe_ice', { targetSocketId: socketId, candidate }),
    );
    const negotiation = negotiate({
      connection,
      isPolite: false,
      isLost: () => false,
      canSend: () => socket.connected,
      send: (answer) =>
        socket.emit('webrtc:observe_signal', { targetSocketId: socketId, description: answer }),
      source: 'Observer',
      names: { offer: 'Negotiation', signal: 'Signal', candidate: 'ICE' },
    });
    const peer: ObserverPeer = {
      ...negotiation,
      socketId,
      playerId,
      connection,
      sessionId: sessionIdOf(description),
      stream: null,
      wasConnected: false,
    };
    connection.ontrack = ({ track }) => take(peer, track);
    connection.oniceconnectionstatechange = () => {
      const { iceConnectionState } = connection;
      if (iceConnectionState === 'failed' || iceConnectionState === 'closed') remove(peer);
      if (iceConnectionState !== 'disconnected') return;
      later(GRACE_MS, peer, () => {
        if (connection.iceConnectionState === 'disconnected') restart(peer);
      });
    };
    connection.onconnectionstatechange = () => {
      const { connectionState } = connection;
      onState?.(connectionState);
      if (connectionState === 'failed' || connectionState === 'closed') remove(peer);
      if (connectionState !== 'connected') return;
      peer.wasConnected = true;
      restarts = 0;
    };
    peers = [...peers, peer];
    // Whoever was seen once and is interrupted just then has the longer way of a restart.
    later(FIRST_CONNECTION_MS, peer, () => {
      if (!peer.wasConnected) remove(peer);
    });
    return peer;
  }

  /** Makes room for somebody who offers to be seen. Answers whether there is any. */
  function admit(playerId: string): boolean {
    const older = playerId && peers.find((peer) => peer.playerId === playerId);
    if (older) remove(older);
    if (peers.length < PEERS_MAX) return true;
    const lost = peers.find(
      ({ connection }) => isBroken(connection.iceConnectionState) || isBroken(connection.connectionState),
    );
    if (lost) remove(lost);
    return lost !== undefined;
  }

  function forgetPlayers(): void {
    for (const peer of peers) close(peer);
    peers = [];
    early.clear();
    tellStreams();
  }

  function observe(): void {
    // After an outage the players' pages offer everything anew.
    forgetPlayers();
    socket.emit('game:observe', { roomCode, observerId: 'host' });
  }

  const stopListening = handleEvents(
    socket,
    {
      connect: observe,
      'webrtc:observe_signal'({ fromSocketId, fromPlayerId = '', description }) {
        const known = find(fromSocketId);
        const isOffer = description.type === 'offer';
        const isAnother = isOffer && known && known.sessionId !== sessionIdOf(description);
        if (known && !isAnother) return known.receive(description);
        const candidates = early.get(fromSocketId) ?? [];
        if (isAnother) remove(known);
        if (!isOffer || !admit(fromPlayerId)) return;
        const peer = open(fromSocketId, fromPlayerId, description);
        early.delete(fromSocketId);
        peer.receive(description);
        for (const candidate of candidates) peer.addCandidate(candidate);
      },
      'webrtc:observe_ice'({ fromSocketId, candidate }) {
        const known = find(fromSocketId);
        if (known) return known.addCandidate(candidate);
        const waiting = early.get(fromSocketId) ?? [];
        const [oldest] = early.keys();
        if (waiting.length === 0 && early.size >= PEERS_MAX && oldest) early.delete(oldest);
        if (waiting.length < EARLY_CANDIDATES_MAX) early.set(fromSocketId, [...waiting, candidate]);
      },
    },
    PeerEvents,
  );
  if (socket.connected) observe();

  return () => {
    stopListening();
    if (socket.connected) socket.emit('game:stop_observe', { roomCode, observerId: 'host' });
    for (const timer of timers) clearTimeout(timer);
    for (const peer of peers) close(peer);
    peers = [];
  };
}

/** The page watches one match at a time. */
let endCurrent = () => {};

export function stopObserving(): void {
  endCurrent();
  endCurrent = () => {};
}

/** Shows the players' cameras to whoever may watch the match, and sends them nothing. */
export function startObserving(roomCode: string, callbacks: ObserverCallbacks): void {
  stopObserving();
  endCurrent = openSession(roomCode, callbacks);
  sessionSignal().addEventListener('abort', stopObserving);
}
