import {
  forgiving,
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
 * WebRTC signalling between the players of a room and its observers. The service only forwards it. With two players it
 * goes to the other one; with more, the message names its recipient and the service adds its sender.
 */

/** A session description as the browser's WebRTC API defines it. */
export const PeerDescription = record({
  type: oneOf(['offer', 'answer', 'pranswer', 'rollback']),
  sdp: longText,
});
export type PeerDescription = Read<typeof PeerDescription>;

/** An ICE candidate in its standard serialised form. */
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
  /** Counts whatever other services send with it. */
  'webrtc:peer_ready': forgiving(optional(record({ from: optional(id) }))),
  /** Sent to the players of a room when an observer joins. */
  'webrtc:observer_joined': record({ observerId: text, observerSocketId: id }),
  'webrtc:observer_left': nothing,
  /** `fromPlayerId` is only sent to the observer. */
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
