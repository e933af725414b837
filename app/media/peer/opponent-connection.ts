import type { PeerCandidate, PeerDescription } from '#shared/api/peer-signalling';
import { type Negotiation, negotiate } from './negotiation';
import { sendWholePictures, watchPath } from './path-watch';
import { newPeerConnection } from './peer-connection';
import { sharePath } from './picture-quality';
import { keepConnected, type PeerConnectionState } from './recovery';
import { gatherRemoteMedia, type RemoteMediaEvents } from './remote-media';
import { addTransceivers, attachTracks, mapTransceivers, type RoleTracks, roleOf } from './transceivers';

/** A page that has just come back to the service may have lost its way to us before we notice. */
const REJOIN_MS = 3000;

export interface OpponentEvents extends RemoteMediaEvents {
  onConnectionState?(state: PeerConnectionState): void;
}

interface OpponentOptions {
  isPolite: boolean;
  /** What there is to send at the moment. */
  localTracks(): RoleTracks;
  /** Whether the player has done what can be done to be seen. */
  isReady(): boolean;
  sendDescription(description: PeerDescription): void;
  sendCandidate(candidate: PeerCandidate): void;
  events: OpponentEvents;
}

export interface OpponentConnection extends Pick<Negotiation, 'receive' | 'addCandidate'> {
  /** Sends these tracks from now on; before the first offer has come, they go out with its answer. */
  attach(tracks: RoleTracks): Promise<void>;
  /** The opponent's page has come to the table, for the first time or again. */
  opponentIsReady(): void;
  /** Our own page has. */
  weAreReady(): void;
  /** What was said while the service was out of reach is lost. */
  serviceIsBack(): void;
  end(): void;
}

/** Sends the player's cameras and voice to the opponent and receives theirs, for as long as the match lasts. */
export function connectToOpponent(options: OpponentOptions): OpponentConnection {
  const { isPolite, localTracks, isReady, sendDescription, sendCandidate, events } = options;
  const connection = newPeerConnection(sendCandidate);
  const remote = gatherRemoteMedia(events);
  let transceivers = isPolite ? null : addTransceivers(connection);
  let isPrepared = !isPolite;
  let isOfferDeferred = false;
  let opponentCameAt = Number.NEGATIVE_INFINITY;

  const wasReached = () =>
    connection.connectionState !== 'new' && connection.connectionState !== 'connecting';
  const isLost = () => wasReached() && (connection.connectionState !== 'connected' || path.isSilent());

  const path = watchPath(connection, {
    onSilent() {
      if (performance.now() - opponentCameAt < REJOIN_MS) negotiation.offer();
    },
    onReturn: () => sendWholePictures(connection),
  });

  const negotiation = negotiate({
    connection,
    isPolite,
    isLost,
    send: sendDescription,
    async prepareAnswer() {
      transceivers ??= mapTransceivers(connection);
      if (!transceivers) return;
      if (!isPrepared) {
        for (const transceiver of Object.values(transceivers)) transceiver.direction = 'sendrecv';
        isPrepared = true;
      }
      await attachTracks(transceivers, localTracks());
    },
    onSettled() {
      if (transceivers) sharePath(transceivers);
    },
    names: { offer: 'Negotiation', signal: 'Signal handling', candidate: 'ICE candidate' },
  });

  const giveUp = keepConnected(connection, {
    restart() {
      connection.restartIce();
      negotiation.offer();
    },
    onState(state) {
      // After it was given up for lost, the opponent's media is still there and only has to be shown again.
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

  function offerDeferred(): void {
    if (!isOfferDeferred) return;
    isOfferDeferred = false;
    negotiation.offer();
  }

  return {
    receive: negotiation.receive,
    addCandidate: negotiation.addCandidate,
    async attach(tracks) {
      if (transceivers) await attachTracks(transceivers, tracks);
    },
    opponentIsReady() {
      // Only who has made or taken an offer knows what there is to agree on.
      if (!transceivers || !isPrepared) return;
      opponentCameAt = performance.now();
      if (connection.connectionState === 'connected' && !path.isSilent()) {
        console.info('[WebRTC] peer_ready ignored — already connected');
      } else if (isReady()) {
        negotiation.offer();
      } else {
        console.info('[WebRTC] No local stream yet — deferring negotiation');
        isOfferDeferred = true;
      }
    },
    weAreReady: offerDeferred,
    serviceIsBack() {
      // The polite side needn't: hearing that it is back, the other one makes the offer.
      if (!isPolite && connection.signalingState === 'have-local-offer') negotiation.offer();
    },
    end() {
      path.end();
      giveUp();
      connection.close();
    },
  };
}
