import type { PeerCandidate, PeerDescription } from '#shared/api/peer-signalling';
import { type Negotiation, negotiate } from './negotiation';
import { sendWholePictures, watchPath } from './path-watch';
import { createPeerConnection } from './peer-connection';
import { sharePath } from './picture-quality';
import { keepConnected, type PeerConnectionState } from './recovery';
import { gatherRemoteMedia, type RemoteMediaEvents } from './remote-media';
import { addTransceivers, attachTracks, mapTransceivers, type RoleTracks, roleOf } from './transceivers';

/** When the other player's page comes back to the service, its way to us may be lost before we notice. */
const COMING_BACK_MS = 3000;
/** By then the offer of the impolite side has arrived, if it makes one by itself. */
const OFFER_DUE_MS = 1000;
/** How often the impolite side offers anew while the connection doesn't stand. */
const RETRY_MS = 8000;
/** After connecting, by when offers that crossed each other have been answered. */
const SETTLED_MS = 2000;

export interface PlayerMediaEvents extends RemoteMediaEvents {
  onConnectionState?(state: PeerConnectionState): void;
}

interface PlayerOptions {
  isPolite: boolean;
  /** Nothing is said to them before the service has named them. */
  isThirdParty: boolean;
  /** What there is to send at the moment. */
  localTracks(): RoleTracks;
  isServiceReached(): boolean;
  sendDescription(description: PeerDescription): void;
  sendCandidate(candidate: PeerCandidate): void;
  /** Has the impolite side make an offer, unless it sees this one. */
  askForOffer(): void;
  events: PlayerMediaEvents;
}

export interface PlayerConnection extends Pick<Negotiation, 'receive' | 'addCandidate'> {
  /** Sends these tracks from now on; before the first offer has come, they go out with its answer. */
  attach(tracks: RoleTracks): Promise<void>;
  /** The other player's page has come to the table, for the first time or again. */
  playerIsReady(): void;
  /** This side's cameras and voice are there, or won't be for now. */
  weArePublished(): void;
  /** Resolves once the offer has gone out, if one is needed. */
  offerIfApart(): Promise<void>;
  end(): void;
}

/**
 * Sends the player's cameras and voice to another one and receives theirs, for as long as the match lasts.
 *
 * The impolite side makes the offers, and the polite one asks for them. When an offer is rolled back for another that
 * crossed it, Chromium never shows a picture again on a connection that had only one offer and answer so far. Other
 * clients offer from both sides, so the impolite side makes a second offer soon after the first connection.
 *
 * Whatever happens to the connection only sets when to seek the other side next, which is left out once it stands.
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

  /** Only the last call counts. */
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
      // At other times there may just be nothing to send.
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
      // It may get lost, and the way that was agreed on may lead nowhere. Other clients on the impolite side may offer
      // that same way for ever, so the polite side asks for a new one itself when no better offer has come.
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
        // After it was given up for lost, their media is still there and only has to be shown again.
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
    // The browser asks for an offer then.
    transceivers = addTransceivers(connection);
    void attachTracks(transceivers, localTracks());
  }

  return {
    receive: negotiation.receive,
    addCandidate: negotiation.addCandidate,
    async attach(tracks) {
      if (transceivers) await attachTracks(transceivers, tracks);
    },
    playerIsReady() {
      playerCameAt = performance.now();
      // Their page may be a new one, with a connection of its own.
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
      connection.close();
    },
  };
}
