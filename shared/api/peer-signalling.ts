import {
  id,
  longText,
  nothing,
  number,
  oneOf,
  optional,
  orNull,
  type Read,
  record,
  text,
} from '#shared/lib/reading';

/**
 * How the players of a room, and whoever watches them, come to see each other: the service only passes it on. At a table
 * of two it goes to the other player, at a larger one to whom it names, and says from whom it comes.
 */

/** A session description as browsers exchange it. */
export const PeerDescription = record({
  type: oneOf(['offer', 'answer', 'pranswer', 'rollback']),
  sdp: longText,
});
export type PeerDescription = Read<typeof PeerDescription>;

/** A way to reach a peer, in its standard serialised form. */
export const PeerCandidate = record({
  candidate: text,
  sdpMid: orNull(text),
  sdpMLineIndex: orNull(number),
  usernameFragment: optional(orNull(text)),
});
export type PeerCandidate = Read<typeof PeerCandidate>;

export const PeerEvents = {
  'webrtc:signal': record({ from: optional(id), description: PeerDescription }),
  'webrtc:ice_candidate': record({ from: optional(id), candidate: PeerCandidate }),
  'webrtc:peer_ready': optional(record({ from: optional(id) })),
  /** To the players of a room that somebody watches. */
  'webrtc:observer_joined': record({ observerId: text, observerSocketId: id }),
  'webrtc:observer_left': nothing,
  /** `fromPlayerId` is told to the watcher only. */
  'webrtc:observe_signal': record({
    fromSocketId: id,
    fromPlayerId: optional(text),
    description: PeerDescription,
  }),
  'webrtc:observe_ice': record({ fromSocketId: id, fromPlayerId: optional(text), candidate: PeerCandidate }),
};

export const PeerCommands = {
  'webrtc:signal': record({ roomCode: id, to: optional(id), description: PeerDescription }),
  'webrtc:ice_candidate': record({ roomCode: id, to: optional(id), candidate: PeerCandidate }),
  'webrtc:ready': record({ roomCode: id, to: optional(id) }),
  'webrtc:observe_signal': record({ targetSocketId: id, description: PeerDescription }),
  'webrtc:observe_ice': record({ targetSocketId: id, candidate: PeerCandidate }),
};
