import type { PeerCandidate, PeerDescription } from '#shared/api/peer-signalling';
import { type Negotiation, negotiate, sessionIdOf } from './negotiation';
import { sendWholePictures, watchPath } from './path-watch';
import { createPeerConnection } from './peer-connection';
import { sharePath } from './picture-quality';
import { keepConnected, type PeerConnectionState } from './recovery';
import { gatherRemoteMedia, type RemoteMediaEvents } from './remote-media';
import { addTransceivers, attachTracks, mapTransceivers, type RoleTracks, roleOf } from './transceivers';

/** If packets stop within this time after the other page has sent "ready", the connection counts as lost. */
const COMING_BACK_MS = 3000;
/** How long the polite side waits for an offer before it asks for one. */
const OFFER_DUE_MS = 1000;
/** How often the impolite side repeats its offer while there is no connection. */
const RETRY_MS = 8000;
/** How long to wait after connecting until offers that collided have been answered. */
const SETTLED_MS = 2000;

export interface PlayerMediaEvents extends RemoteMediaEvents {
  onConnectionState?(state: PeerConnectionState): void;
}

interface PlayerOptions {
  isPolite: boolean;
  /** See `Peer`. Such a connection stays idle until the other player has sent "ready". */
  isThirdParty: boolean;
  /** The tracks that are currently sent. */
  localTracks(): RoleTracks;
  isServiceReached(): boolean;
  sendDescription(description: PeerDescription): void;
  sendCandidate(candidate: PeerCandidate): void;
  /** Asks the impolite side for an offer. It makes none if it considers the connection intact. */
  askForOffer(): void;
  events: PlayerMediaEvents;
}

export interface PlayerConnection extends Pick<Negotiation, 'receive' | 'addCandidate'> {
  /**
   * Whether the other player has reloaded the page and makes an offer from there. It needs a new connection here: this
   * one would send the first DTLS handshakes to the old page, and Chromium repeats them ever more rarely.
   */
  isOutdatedBy(description: PeerDescription): boolean;
  /** Sends these tracks from now on. On the polite side nothing is sent before its first answer. */
  attach(tracks: RoleTracks): Promise<void>;
  /** Has to be called when the other player's page has joined or rejoined the match. */
  playerIsReady(): void;
  /** Has to be called when the local camera and microphone have started or failed. */
  weArePublished(): void;
  /** Makes an offer if this is the impolite side and there is no connection. Resolves once the offer has been sent. */
  offerIfApart(): Promise<void>;
  end(): void;
}

/**
 * Sends the player's camera and microphone tracks to another player and receives theirs, until `end` is called.
 *
 * The impolite side makes the offers, and the polite one asks for them. Colliding offers have to be avoided: if
 * Chromium rolls back an offer on a connection that has completed only one exchange, it never shows a picture on it
 * again. Other clients make offers from both sides, so the impolite side makes a second offer soon after connecting.
 *
 * All events call `seekIn`, which schedules the next attempt to connect. The attempt is skipped if the connection is
 * intact by then.
 */
export function connectToPlayer(options: PlayerOptions): PlayerConnection {
  const { isPolite, isThirdParty, localTracks, events } = options;
  const { isServiceReached, sendDescription, sendCandidate, askForOffer } = options;
  const connection = createPeerConnection(sendCandidate);
  const remote = gatherRemoteMedia(events);
  let transceivers = isPolite || isThirdParty ? null : addTransceivers(connection);
  let wasConnected = false;
  let isPathLost = false;
  let offersAnswered = 0;
  let isPublished = false;
  let playerCameAt = Number.NEGATIVE_INFINITY;
  let nextSeek: ReturnType<typeof setTimeout>;

  const isReached = () => connection.connectionState === 'connected' && !isPathLost;
  const isLinked = () => isReached() && connection.signalingState === 'stable';

  const offer = () => void negotiation.offer();

  /** Schedules the next attempt to connect, and cancels an earlier one. */
  function seekIn(ms: number, seek = isPolite ? askForOffer : offer): void {
    clearTimeout(nextSeek);
    nextSeek = setTimeout(() => {
      const isSettled = isLinked() && (isPolite || offersAnswered > 1);
      if (isSettled || connection.signalingState === 'closed') return;
      if (connection.connectionState === 'disconnected') {
        console.warn('[WebRTC] Still disconnected after 5s — restarting ICE');
      }
      seek();
    }, ms);
  }

  const path = watchPath(connection, {
    onSilent() {
      // Otherwise the silence may only mean that the other side has nothing to send.
      if (performance.now() - playerCameAt > COMING_BACK_MS) return;
      isPathLost = true;
      seekIn(0);
    },
    onReturn: () => sendWholePictures(connection),
  });

  const negotiation = negotiate({
    connection,
    isPolite,
    isLost: () => connection.connectionState === 'failed' || (wasConnected && !isReached()),
    canSend: isServiceReached,
    send(description) {
      sendDescription(description);
      // The description may get lost, or the path it describes may not work. Other clients on the impolite side may
      // repeat an offer with that same path for ever, so the polite side finally makes an offer with an ICE restart
      // itself.
      seekIn(isPolite ? 2 * RETRY_MS : RETRY_MS, offer);
    },
    async prepareAnswer() {
      transceivers ??= mapTransceivers(connection);
      if (!transceivers) return;
      for (const transceiver of Object.values(transceivers)) transceiver.direction = 'sendrecv';
      await attachTracks(transceivers, localTracks());
    },
    onSettled() {
      offersAnswered += 1;
      isPathLost = false;
      if (transceivers) sharePath(transceivers);
    },
    names: { offer: 'Negotiation', signal: 'Signal handling', candidate: 'ICE candidate' },
  });

  keepConnected(connection, {
    seekIn: (ms) => seekIn(isPolite ? ms + RETRY_MS : ms),
    onState(state) {
      if (state === 'connected') {
        wasConnected = true;
        seekIn(SETTLED_MS);
        // `remote.drop` has hidden the tracks, but they still exist and can be shown again.
        if (remote.isGone()) {
          for (const transceiver of connection.getTransceivers()) {
            remote.take(roleOf(transceivers, transceiver), transceiver.receiver.track);
          }
        }
      }
      events.onConnectionState?.(state);
    },
    onLost: remote.drop,
  });

  connection.ontrack = ({ track, transceiver }) => {
    transceivers ??= mapTransceivers(connection);
    remote.take(roleOf(transceivers, transceiver), track);
  };

  function meetThirdParty(): void {
    if (isPolite) {
      askForOffer();
      return;
    }
    // Adding transceivers triggers `negotiationneeded`, which makes the offer.
    transceivers = addTransceivers(connection);
    void attachTracks(transceivers, localTracks());
  }

  return {
    isOutdatedBy({ type, sdp }) {
      const { remoteDescription } = connection;
      if (!isPolite || type !== 'offer' || !remoteDescription) return false;
      return sessionIdOf(sdp) !== sessionIdOf(remoteDescription.sdp);
    },
    receive: negotiation.receive,
    addCandidate: negotiation.addCandidate,
    async attach(tracks) {
      if (transceivers) await attachTracks(transceivers, tracks);
    },
    playerIsReady() {
      playerCameAt = performance.now();
      // The other player may have reloaded the page, which creates a new connection there.
      offersAnswered = 0;
      isPathLost ||= path.isSilent();
      if (isThirdParty && !transceivers) {
        meetThirdParty();
      } else if (isLinked()) {
        console.info('[WebRTC] peer_ready ignored — already connected');
      } else if (isPolite) {
        seekIn(OFFER_DUE_MS);
      } else if (isPublished) {
        seekIn(0);
      } else {
        console.info('[WebRTC] No local stream yet — deferring negotiation');
      }
    },
    weArePublished() {
      isPublished = true;
    },
    async offerIfApart() {
      isPathLost ||= path.isSilent();
      if (!isPolite && transceivers && !isLinked()) await negotiation.offer();
    },
    end() {
      path.end();
      clearTimeout(nextSeek);
      remote.forget();
      connection.close();
    },
  };
}
