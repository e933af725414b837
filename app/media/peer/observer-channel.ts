/*
 * Sends the player's microphone and board camera to one observer at a time, plays the observer's
 * voice, and tells listeners whether somebody is watching. Socket events drive it: a join opens a
 * channel with its own connection, signals and candidates go to that channel, and a leave closes
 * it. `isWatched` belongs to the module, not to a channel, so `end` has to go through
 * `closeChannel` to set it back to false.
 */
import { PeerEvents } from '#shared/api/peer-signalling';
import { listenerList } from '../../core/async/listeners';
import type { GameSocket } from '../../core/realtime/game-socket';
import { handleEvents } from '../../core/realtime/handle-events';
import { activeAudioOutputId, applyAudioOutput } from '../sound/audio-output';
import { localTracks } from './local-media';
import { type Negotiation, negotiate } from './negotiation';
import { createPeerConnection } from './peer-connection';

let isWatched = false;
const listeners = listenerList();

/** Whether a tournament host or organizer is watching the match. */
export const isObserverConnected = (): boolean => isWatched;

/** Calls the listener whenever `isObserverConnected` changes. Returns a function that removes it. */
export const subscribeObserverConnected = listeners.add;

function setWatched(watched: boolean): void {
  if (watched === isWatched) return;
  isWatched = watched;
  listeners.tell();
}

/** Plays the observer's microphone. */
function playVoice(track: MediaStreamTrack): HTMLAudioElement {
  const element = document.createElement('audio');
  element.id = 'observer-audio';
  element.autoplay = true;
  element.srcObject = new MediaStream([track]);
  document.body.append(element);
  void applyAudioOutput(element, activeAudioOutputId());
  return element;
}

interface Channel extends Negotiation {
  observerSocketId: string;
  showTracks(): Promise<void>;
  close(): void;
}

function openChannel(socket: GameSocket, targetSocketId: string): Channel {
  const connection = createPeerConnection((candidate) =>
    socket.emit('webrtc:observe_ice', { targetSocketId, candidate }),
  );
  // Keyed by role. An entry stays for the life of the connection, even while its track is null.
  const senders = new Map<string, RTCRtpSender>();
  /** Groups both tracks, because the observer's page expects them in one stream. */
  const stream = new MediaStream();
  let voice: HTMLAudioElement | null = null;

  const negotiation = negotiate({
    connection,
    isPolite: true,
    isLost: () => false,
    canSend: () => socket.connected,
    send: (description) => socket.emit('webrtc:observe_signal', { targetSocketId, description }),
    names: { offer: 'Observer negotiation', signal: 'Observer signal', candidate: 'Observer ICE' },
  });
  connection.ontrack = ({ track }) => {
    // A new track replaces the old element, so that a single voice is in the page at a time.
    voice?.remove();
    voice = playVoice(track);
  };

  return {
    ...negotiation,
    observerSocketId: targetSocketId,
    // Leaves out the face camera. The first track of a role is added, which makes the browser ask
    // for a negotiation and so leads to an offer. Later ones are swapped into the same sender
    // without a new offer; null just stops the sending. A role that has no track yet is skipped
    // until a later call brings one.
    async showTracks() {
      const { audio, board } = localTracks();
      for (const [role, track] of Object.entries({ audio, board })) {
        const sender = senders.get(role);
        if (sender) await sender.replaceTrack(track);
        else if (track) senders.set(role, connection.addTrack(track, stream));
      }
    },
    close() {
      connection.close();
      voice?.remove();
    },
  };
}

/** Sends the player's board and voice to an observer of the match, over a separate peer connection. */
export function admitObservers(socket: GameSocket) {
  let channel: Channel | null = null;

  function closeChannel(): void {
    channel?.close();
    channel = null;
    setWatched(false);
  }

  // Drops messages from any socket but the current observer's, such as late candidates from one
  // who has been replaced.
  const from = (socketId: string) => (channel?.observerSocketId === socketId ? channel : null);

  const removeHandlers = handleEvents(
    socket,
    {
      'webrtc:observer_joined'({ observerId, observerSocketId }) {
        console.info('[WebRTC] Observer joined:', observerId);
        // Closes only the connection, not by `closeChannel`: when one observer replaces another,
        // `isWatched` stays true and the listeners hear nothing.
        channel?.close();
        channel = openChannel(socket, observerSocketId);
        void channel.showTracks();
        setWatched(true);
      },
      'webrtc:observe_signal': ({ fromSocketId, description }) => from(fromSocketId)?.receive(description),
      'webrtc:observe_ice': ({ fromSocketId, candidate }) => from(fromSocketId)?.addCandidate(candidate),
      'webrtc:observer_left': closeChannel,
    },
    PeerEvents,
  );

  return {
    /** Has to be called when the player's tracks have changed. */
    showTracks: async () => channel?.showTracks(),
    end() {
      removeHandlers();
      closeChannel();
    },
  };
}
