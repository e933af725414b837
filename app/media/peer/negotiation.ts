import type { PeerDescription } from '#shared/api/peer-signalling';
import { taskQueue } from '#shared/lib/task-queue';

import { startSharp } from './picture-quality';
import { MEDIA_ROLES } from './transceivers';

interface NegotiationOptions {
  connection: RTCPeerConnection;
  /** When both sides offer at once, the polite one takes its offer back. */
  isPolite: boolean;
  /** Whether the other side isn't reached any more, so that an offer must look for a new way to it. */
  isLost(): boolean;
  /**
   * Whether the service passes on what is said now. An offer that never arrives leaves one side on a new way to the
   * other, who knows nothing of it.
   */
  canSend(): boolean;
  send(description: PeerDescription): void;
  /** Readies what there is to send before an offer is answered. */
  prepareAnswer?(): Promise<void>;
  /** An offer was answered, by either side. */
  onSettled?(): void;
  /** How failures are logged, and whose they are. */
  names: Readonly<Record<'offer' | 'signal' | 'candidate', string>>;
  source?: string;
}

export interface Negotiation {
  /** Resolves once the offer has gone out, or can't. */
  offer(): Promise<void>;
  receive(description: PeerDescription): void;
  addCandidate(candidate: RTCIceCandidateInit): void;
}

/** Several times what browsers say of three pictures and voices. Over a megabyte the page stands still for seconds. */
const SDP_MAX = 50_000;

/**
 * Whether it speaks of no more than players send each other. The browser readies a player for every other line, too, and
 * the page stands still for minutes over a few thousand.
 */
function isOfMatch({ sdp }: PeerDescription): boolean {
  const mediaLines = sdp.match(/^m=/gm) ?? [];
  return mediaLines.length <= MEDIA_ROLES.length && sdp.length <= SDP_MAX;
}

/** Changes with every new way to the other side. */
const pathIdOf = (sdp: string | undefined) => sdp?.match(/^a=ice-ufrag:(\S+)/m)?.[1];

/** Agrees with the other side on what is sent and how it gets there, one step after the other. */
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
      // Ending in the middle of a step makes it fail.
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
      // An earlier offer's answer was taken for this one's, and leads nowhere.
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
      // It comes again if it is still needed once the step under way is done.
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
          // It may belong to the offer that was dropped.
          if (!isIgnoringOffer) throw error;
        }
      }),
  };
}
