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

/** How the two players of a room, and whoever watches them, come to see each other: the service only passes it on. */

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
  'webrtc:signal': record({ description: PeerDescription }),
  'webrtc:ice_candidate': record({ candidate: PeerCandidate }),
  'webrtc:peer_ready': nothing,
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
  'webrtc:signal': record({ roomCode: id, description: PeerDescription }),
  'webrtc:ice_candidate': record({ roomCode: id, candidate: PeerCandidate }),
  'webrtc:ready': record({ roomCode: id }),
  'webrtc:observe_signal': record({ targetSocketId: id, description: PeerDescription }),
  'webrtc:observe_ice': record({ targetSocketId: id, candidate: PeerCandidate }),
};
