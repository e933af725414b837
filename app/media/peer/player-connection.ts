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
/** Then the offer of the side that goes first is here. */
const OFFER_DUE_MS = 1000;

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
  /** Names this side to the other one. */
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
  /** What was said while the service was out of reach is lost. */
  serviceIsBack(): void;
  end(): void;
}

/**
 * Sends the player's cameras and voice to another one and receives theirs, for as long as the match lasts.
 *
 * Either side may make an offer, but the polite one lets the other go first: when an offer has to be taken back for one
 * that crossed it, the browser goes on receiving pictures and never shows them again.
 */
export function connectToPlayer(options: PlayerOptions): PlayerConnection {
  const { isPolite, isThirdParty, localTracks, events } = options;
  const { isServiceReached, sendDescription, sendCandidate, askForOffer } = options;
  const connection = createPeerConnection(sendCandidate);
  const remote = gatherRemoteMedia(events);
  let transceivers = isPolite || isThirdParty ? null : addTransceivers(connection);
  let offersTaken = 0;
  let isPublished = false;
  let isOfferDeferred = false;
  let playerCameAt = Number.NEGATIVE_INFINITY;

  const isLinked = () => connection.connectionState === 'connected' && !path.isSilent();

  function findEachOther(): void {
    const before = offersTaken;
    const offerUnlessTheyDo = () => {
      if (offersTaken === before && !isLinked()) negotiation.offer();
    };
    if (isPolite) setTimeout(offerUnlessTheyDo, OFFER_DUE_MS);
    else negotiation.offer();
  }

  const path = watchPath(connection, {
    onSilent() {
      if (performance.now() - playerCameAt < COMING_BACK_MS) findEachOther();
    },
    onReturn: () => sendWholePictures(connection),
  });

  const negotiation = negotiate({
    connection,
    isPolite,
    isLost: () => !['new', 'connecting'].includes(connection.connectionState) && !isLinked(),
    canSend: isServiceReached,
    send: sendDescription,
    async prepareAnswer() {
      offersTaken += 1;
      transceivers ??= mapTransceivers(connection);
      if (!transceivers) return;
      for (const transceiver of Object.values(transceivers)) transceiver.direction = 'sendrecv';
      await attachTracks(transceivers, localTracks());
    },
    onSettled() {
      if (transceivers) sharePath(transceivers);
    },
    names: { offer: 'Negotiation', signal: 'Signal handling', candidate: 'ICE candidate' },
  });

  const giveUp = keepConnected(connection, {
    restart: findEachOther,
    onState(state) {
      // After it was given up for lost, their media is still there and only has to be shown again.
      if (state === 'connected' && remote.isGone()) {
        for (const transceiver of connection.getTransceivers()) {
          remote.take(roleOf(transceivers, transceiver), transceiver.receiver.track);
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
      // An offer that is still open must have been lost.
      const isSettled = connection.signalingState === 'stable';
      if (!transceivers) {
        // Those of the first offer come with it.
        if (isThirdParty) meetThirdParty();
      } else if (isLinked() && isSettled) {
        console.info('[WebRTC] peer_ready ignored — already connected');
      } else if (isPublished) {
        findEachOther();
      } else {
        console.info('[WebRTC] No local stream yet — deferring negotiation');
        isOfferDeferred = true;
      }
    },
    weArePublished() {
      isPublished = true;
      if (isOfferDeferred) findEachOther();
      isOfferDeferred = false;
    },
    serviceIsBack() {
      const isSettled = isLinked() && connection.signalingState === 'stable';
      if (!isPolite && transceivers && !isSettled) negotiation.offer();
    },
    end() {
      path.end();
      giveUp();
      connection.close();
    },
  };
}
