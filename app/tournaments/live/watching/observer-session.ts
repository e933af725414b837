/*
 * Answers the WebRTC offers of up to two players of a room and hands their media streams to the
 * caller. Once the socket is connected, the session asks for offers; an accepted offer becomes a
 * peer, and the tracks of the peers are reported as one complete list of feeds. A failed
 * connection is removed and new offers are requested, while a disconnected one first gets ICE
 * restarts. Membership in `peers` decides whether a peer still counts, so delayed work checks it
 * before acting.
 */
import { type PeerCandidate, type PeerDescription, PeerEvents } from '#shared/api/peer-signalling';
import { SECOND_MS } from '#shared/lib/dates';
import type { Read } from '#shared/lib/reading';
import { getConnectedGameSocket } from '../../../core/realtime/game-socket';
import { handleEvents } from '../../../core/realtime/handle-events';
import { sessionSignal } from '../../../core/session/session';
import { type Negotiation, negotiate, sessionIdOf } from '../../../media/peer/negotiation';
import { createPeerConnection } from '../../../media/peer/peer-connection';
import { MAX_ICE_RESTARTS } from '../../../media/peer/recovery';

const PEERS_MAX = 2;
/**
 * How long a "disconnected" connection may take to heal by itself before a restart is planned.
 */
const GRACE_MS = 5 * SECOND_MS;
const FIRST_CONNECTION_MS = 15 * SECOND_MS;
/** The number of candidates to keep for a player whose offer hasn't arrived yet. */
const EARLY_CANDIDATES_MAX = 64;

export interface PlayerFeed {
  socketId: string;
  playerId: string;
  stream: MediaStream;
}

type Signal = Read<(typeof PeerEvents)['webrtc:observe_signal']>;
type Candidate = Read<(typeof PeerEvents)['webrtc:observe_ice']>;

interface ObserverCallbacks {
  onStreams(feeds: PlayerFeed[]): void;
  /** Called with "failed" when a lost connection is given up. */
  onState?(state: RTCPeerConnectionState): void;
}

interface ObserverPeer extends Negotiation {
  socketId: string;
  playerId: string;
  pc: RTCPeerConnection;
  /**
   * Tells an offer that renegotiates this connection from one that opens a new connection over the
   * same socket.
   */
  sessionId: string | undefined;
  remoteStream: MediaStream | null;
  /**
   * Stays true after a loss, so the timeout for the first connection spares a connection that
   * worked once.
   */
  wasConnected: boolean;
  /** The number of ICE restarts since this player was last connected. */
  ownRestarts: number;
}

const isBroken = (state: string) => ['failed', 'closed', 'disconnected'].includes(state);
const isReached = ({ iceConnectionState }: RTCPeerConnection) =>
  iceConnectionState === 'connected' || iceConnectionState === 'completed';

function openSession(roomCode: string, { onStreams, onState }: ObserverCallbacks): () => void {
  const socket = getConnectedGameSocket();
  let peers: readonly ObserverPeer[] = [];
  /** Socket id of the player → candidates that arrived before their offer. */
  const early = new Map<string, PeerCandidate[]>();
  const timers = new Set<ReturnType<typeof setTimeout>>();
  /** The number of ICE restarts since any player was last connected. */
  let restarts = 0;

  const find = (socketId: string) => peers.find((peer) => peer.socketId === socketId);
  const tellStreams = () =>
    onStreams(
      peers.flatMap(({ socketId, playerId, remoteStream: stream }) =>
        stream ? [{ socketId, playerId, stream }] : [],
      ),
    );

  /** Calls `act` after the delay, if the player is still connected then. */
  function later(ms: number, peer: ObserverPeer, act: () => void): void {
    const timer = setTimeout(() => {
      timers.delete(timer);
      if (peers.includes(peer)) act();
    }, ms);
    timers.add(timer);
  }

  // Detaches the handlers before closing, so that late events of a dropped connection can't give
  // up its peer or report its tracks.
  function close({ pc, remoteStream }: ObserverPeer): void {
    Object.assign(pc, { onicecandidate: null, ontrack: null, onnegotiationneeded: null });
    Object.assign(pc, { oniceconnectionstatechange: null, onconnectionstatechange: null });
    for (const track of remoteStream?.getTracks() ?? []) track.onended = null;
    pc.close();
  }

  function remove(peer: ObserverPeer): void {
    if (!peers.includes(peer)) return;
    peers = peers.filter((other) => other !== peer);
    close(peer);
    early.delete(peer.socketId);
    tellStreams();
  }

  /** Asks the players' pages for new offers, each for a new connection. */
  const askForOffers = () => socket.emit('game:observe', { roomCode, observerId: 'host' });

  /** Ask for new offers: a failed connection doesn't recover, but the player may still be there. */
  function giveUp(peer: ObserverPeer): void {
    // Both state handlers and the timers can report the same loss. The first report removes the
    // peer, and later ones stop here, so the offers are requested once.
    if (!peers.includes(peer)) return;
    remove(peer);
    if (socket.connected) askForOffers();
  }

  // Plans an ICE restart after a growing delay. Limit and delay use the count that both players
  // share: it is raised first, so the delays are 1.5 s × 2 = 3 s, then 6 s, then 12 s. At the
  // limit this reports "failed" and plans nothing more, but leaves the peer in place; a check
  // still pending from its last restart can remove it.
  function restart(peer: ObserverPeer): void {
    if (restarts >= MAX_ICE_RESTARTS) {
      onState?.('failed');
      return;
    }
    restarts += 1;
    peer.ownRestarts += 1;
    const attempt = peer.ownRestarts;
    later(1.5 * SECOND_MS * 2 ** restarts, peer, () => {
      // The connection may have recovered by itself during the delay.
      if (isReached(peer.pc)) return;
      // This triggers `negotiationneeded`, which sends the offer.
      peer.pc.restartIce();
      // Chromium may leave the connection "disconnected" forever.
      later(FIRST_CONNECTION_MS, peer, () => {
        // The check belongs to this attempt: a newer restart raises the count and brings its own
        // check. The shared count wouldn't do here, because the other player's restarts and
        // reconnections change it too.
        if (peer.ownRestarts === attempt && !isReached(peer.pc)) giveUp(peer);
      });
    });
  }

  // Collects the tracks of a player in one stream, created with the first track. Later tracks join
  // the same object, so a feed that was already handed out gains and loses tracks, and the list is
  // reported again each time.
  function take(peer: ObserverPeer, track: MediaStreamTrack): void {
    const stream = peer.remoteStream ?? new MediaStream();
    peer.remoteStream = stream;
    stream.addTrack(track);
    track.onended = () => {
      stream.removeTrack(track);
      tellStreams();
    };
    tellStreams();
  }

  function createObserverPeer(
    socketId: string,
    playerId: string,
    description: PeerDescription,
  ): ObserverPeer {
    const pc = createPeerConnection((candidate) =>
      socket.emit('webrtc:observe_ice', { targetSocketId: socketId, candidate }),
    );
    const negotiation = negotiate({
      connection: pc,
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
      pc,
      sessionId: sessionIdOf(description.sdp),
      remoteStream: null,
      wasConnected: false,
      ownRestarts: 0,
    };
    pc.ontrack = ({ track }) => take(peer, track);
    pc.oniceconnectionstatechange = () => {
      const { iceConnectionState } = pc;
      if (iceConnectionState === 'failed' || iceConnectionState === 'closed') giveUp(peer);
      if (iceConnectionState !== 'disconnected') return;
      // The state is read again after the grace period, so a connection that has healed by then
      // isn't restarted.
      later(GRACE_MS, peer, () => {
        if (pc.iceConnectionState === 'disconnected') restart(peer);
      });
    };
    pc.onconnectionstatechange = () => {
      const { connectionState } = pc;
      onState?.(connectionState);
      if (connectionState === 'failed' || connectionState === 'closed') giveUp(peer);
      if (connectionState !== 'connected') return;
      peer.wasConnected = true;
      peer.ownRestarts = 0;
      // The next loss of either player starts again with the 3 s delay.
      restarts = 0;
    };
    peers = [...peers, peer];
    // Connections that worked once are handled by the restart, which takes longer.
    later(FIRST_CONNECTION_MS, peer, () => {
      if (!peer.wasConnected) giveUp(peer);
    });
    return peer;
  }

  /** Makes room for a player's new connection. Returns false if there is none. */
  function admit(playerId: string): boolean {
    // An empty player id matches nobody, so players without an id don't replace each other. For
    // the others, a new socket of the same player takes over the place of the old one.
    const older = playerId && peers.find((peer) => peer.playerId === playerId);
    if (older) remove(older);
    if (peers.length < PEERS_MAX) return true;
    // When both places are taken, a broken connection yields even if its restart is still planned.
    // If neither is broken, the newcomer is refused.
    const lost = peers.find(({ pc }) => isBroken(pc.iceConnectionState) || isBroken(pc.connectionState));
    if (lost) remove(lost);
    return lost !== undefined;
  }

  function forgetPlayers(): void {
    for (const peer of peers) close(peer);
    peers = [];
    early.clear();
    tellStreams();
  }

  // Runs at the start if the socket is connected, and again whenever it connects. Timers of the
  // forgotten peers may still fire, but they find their peer gone and do nothing.
  function observe(): void {
    // After an outage the players' pages send new offers.
    forgetPlayers();
    askForOffers();
  }

  // Sorts a message into three cases. For a known socket, an offer with another session id
  // replaces the connection, and other messages go to the existing one. For an unknown socket, an
  // offer opens a connection if there is room, and other messages are ignored.
  function handleObserveSignal({ fromSocketId, fromPlayerId = '', description }: Signal) {
    const known = find(fromSocketId);
    const isOffer = description.type === 'offer';
    const isAnother = isOffer && known && known.sessionId !== sessionIdOf(description.sdp);
    if (known && !isAnother) return known.receive(description);
    // Read before `remove`, which deletes the entry of this socket.
    const candidates = early.get(fromSocketId) ?? [];
    if (isAnother) remove(known);
    if (!isOffer || !admit(fromPlayerId)) return;
    const peer = createObserverPeer(fromSocketId, fromPlayerId, description);
    early.delete(fromSocketId);
    // The offer goes first, because a connection can't use candidates before it has a remote
    // description.
    peer.receive(description);
    for (const candidate of candidates) peer.addCandidate(candidate);
  }

  function handleObserveIce({ fromSocketId, candidate }: Candidate) {
    const known = find(fromSocketId);
    if (known) return known.addCandidate(candidate);
    const waiting = early.get(fromSocketId) ?? [];
    // A map keeps its keys in the order they were added, so the first key is the player who has
    // waited longest. With entries for a and b, a candidate from c drops those of a.
    const [oldest] = early.keys();
    if (waiting.length === 0 && early.size >= PEERS_MAX && oldest) early.delete(oldest);
    // Past the maximum the first 64 candidates stay and newer ones are dropped.
    if (waiting.length < EARLY_CANDIDATES_MAX) early.set(fromSocketId, [...waiting, candidate]);
  }

  const stopListening = handleEvents(
    socket,
    {
      connect: observe,
      'webrtc:observe_signal': handleObserveSignal,
      'webrtc:observe_ice': handleObserveIce,
    },
    PeerEvents,
  );
  // A socket that is already connected sends no `connect` event for this session, so the first
  // request is made here.
  if (socket.connected) observe();

  // Ending the session reports nothing: `onStreams` gets no final empty list, so the caller has to
  // drop its feeds itself.
  return () => {
    stopListening();
    if (socket.connected) socket.emit('game:stop_observe', { roomCode, observerId: 'host' });
    for (const timer of timers) clearTimeout(timer);
    for (const peer of peers) close(peer);
    peers = [];
  };
}

/** Ends the current session. Only one match can be watched at a time. */
let endCurrent = () => {};

export function stopObserving(): void {
  endCurrent();
  // A second call then does nothing, instead of ending the same session twice.
  endCurrent = () => {};
}

/** Receives the players' cameras for a spectator. Sends no media. */
export function startObserving(roomCode: string, callbacks: ObserverCallbacks): void {
  // Ends the old session first, so that two sessions don't answer the same offers.
  stopObserving();
  endCurrent = openSession(roomCode, callbacks);
  // An event target registers the same function once, so repeated starts under one signal don't
  // pile up listeners.
  sessionSignal().addEventListener('abort', stopObserving);
}
