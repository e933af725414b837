import type { PeerDescription } from '#shared/api/peer-signalling';
import { taskQueue } from '#shared/lib/task-queue';

import { startSharp } from './picture-quality';
import { MEDIA_ROLES } from './transceivers';

interface NegotiationOptions {
  connection: RTCPeerConnection;
  /** When both sides make an offer at the same time, the polite one withdraws its own. */
  isPolite: boolean;
  /** Whether the connection is lost, so that the next offer has to restart ICE. */
  isLost(): boolean;
  /**
   * Whether the service can deliver messages now. If an offer with an ICE restart got lost, only one side would switch
   * to the new path.
   */
  canSend(): boolean;
  send(description: PeerDescription): void;
  /** Called before an offer is answered, to attach the tracks that the answer has to include. */
  prepareAnswer?(): Promise<void>;
  /** Called after each completed offer and answer. */
  onSettled?(): void;
  /** What to call each step in the log, and the log's prefix. */
  names: Readonly<Record<'offer' | 'signal' | 'candidate', string>>;
  source?: string;
}

export interface Negotiation {
  /** Resolves once the offer has been sent or has failed. */
  offer(): Promise<void>;
  receive(description: PeerDescription): void;
  addCandidate(candidate: RTCIceCandidateInit): void;
}

/**
 * In characters: several times the size of a usual offer with three media tracks. Parsing megabytes blocks the page for
 * seconds.
 */
const SDP_MAX = 50_000;

/**
 * Whether the description is of the size that a match needs. Chromium creates a receiver for every media line, and
 * thousands of them block the page for minutes.
 */
function isOfMatch({ sdp }: PeerDescription): boolean {
  const mediaLines = sdp.match(/^m=/gm) ?? [];
  return mediaLines.length <= MEDIA_ROLES.length && sdp.length <= SDP_MAX;
}

/** The session id in the SDP, which is different for each connection of the other player's page. */
export const sessionIdOf = (sdp: string | undefined) => sdp?.match(/^o=\S+ (\d+)/m)?.[1];

/** The ICE user fragment, which changes with every ICE restart. */
const pathIdOf = (sdp: string | undefined) => sdp?.match(/^a=ice-ufrag:(\S+)/m)?.[1];

/** Exchanges offers and answers with the other side ("perfect negotiation"), one step at a time. */
export function negotiate(options: NegotiationOptions): Negotiation {
  const {
    connection,
    isPolite,
    isLost,
    canSend,
    send,
    prepareAnswer,
    onSettled,
    names,
    source = 'WebRTC',
  } = options;
  const queue = taskQueue();
  let isIgnoringOffer = false;

  function inTurn(name: string, task: () => Promise<void>): Promise<void> {
    const unlessClosed = async () => {
      if (connection.signalingState !== 'closed') await task();
    };
    return queue(unlessClosed).catch((error) => {
      // Closing the connection makes the current step fail, which isn't an error.
      if (connection.signalingState !== 'closed') console.error(`[${source}] ${name} error:`, error);
    });
  }

  async function describe(): Promise<void> {
    await connection.setLocalDescription();
    const { localDescription } = connection;
    if (localDescription) send({ type: localDescription.type, sdp: localDescription.sdp });
  }

  async function offer(): Promise<void> {
    if (!canSend()) return;
    if (isLost()) connection.restartIce();
    await describe();
  }

  async function takeAnswer(description: PeerDescription): Promise<void> {
    if (connection.signalingState === 'have-local-offer') {
      await connection.setRemoteDescription(startSharp(description));
    } else if (pathIdOf(description.sdp) !== pathIdOf(connection.remoteDescription?.sdp)) {
      // An answer to an earlier offer was applied to the current one, so the ICE credentials don't match: restart ICE.
      connection.restartIce();
      await describe();
    }
  }

  async function takeOffer(description: PeerDescription): Promise<void> {
    isIgnoringOffer = !isPolite && connection.signalingState !== 'stable';
    if (isIgnoringOffer) {
      console.info('[WebRTC] Ignoring colliding offer (impolite peer)');
      return;
    }
    await connection.setRemoteDescription(startSharp(description));
    await prepareAnswer?.();
    await describe();
  }

  connection.onnegotiationneeded = () =>
    inTurn(names.offer, async () => {
      // In other states the browser fires this event again after the current exchange, if it is still needed.
      if (connection.signalingState === 'stable') await offer();
    });

  return {
    offer: () => inTurn(names.offer, offer),
    receive(description) {
      if (!isOfMatch(description)) return;
      void inTurn(names.signal, async () => {
        await (description.type === 'offer' ? takeOffer(description) : takeAnswer(description));
        if (connection.signalingState === 'stable') onSettled?.();
      });
    },
    addCandidate: (candidate) =>
      inTurn(names.candidate, async () => {
        try {
          await connection.addIceCandidate(candidate);
        } catch (error) {
          // The candidate may belong to an offer that was ignored.
          if (!isIgnoringOffer) throw error;
        }
      }),
  };
}
