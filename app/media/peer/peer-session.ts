import { PeerEvents } from '#shared/api/peer-signalling';
import { handleEvents } from '../../core/realtime/handle-events';
import { sessionSignal } from '../../core/session/session';
import { getGameSocket } from '../../game/session/game-socket';
import { faceTrack, publishFaceCam } from './face-camera';
import { publishLocalMedia } from './local-media';
import { admitObservers } from './observer-channel';
import { connectToOpponent, type OpponentEvents } from './opponent-connection';

/**
 * The cameras and voices of a match: one session at a time, from the moment at which two players sit at the table until
 * the page leaves it.
 */
type PeerSession = ReturnType<typeof openSession>;

let current: PeerSession | null = null;

function openSession(roomCode: string, isPolite: boolean, events: OpponentEvents) {
  // The room's connection may be replaced before the session ends, and what listens must go from this one.
  const socket = getGameSocket();
  let isReady = false;

  const localTracks = () => ({
    audio: media.trackOf('audio'),
    board: media.trackOf('video'),
    face: faceTrack(),
  });

  const media = publishLocalMedia({
    async onChange() {
      await Promise.all([opponent.attach(localTracks()), observers.showTracks()]);
    },
  });

  const opponent = connectToOpponent({
    isPolite,
    localTracks,
    isReady: () => isReady,
    // What can't be sent now would be out of date later, and is made anew when the service is back.
    sendDescription(description) {
      if (socket.connected) socket.emit('webrtc:signal', { roomCode, description });
    },
    sendCandidate(candidate) {
      if (socket.connected) socket.emit('webrtc:ice_candidate', { roomCode, candidate });
    },
    events,
  });

  const observers = admitObservers(socket, () => media.stream()?.getTracks() ?? []);
  const stopFaceCam = publishFaceCam((face) => opponent.attach({ face }));

  const removeHandlers = handleEvents(
    socket,
    {
      'webrtc:signal': ({ description }) => opponent.receive(description),
      'webrtc:ice_candidate': ({ candidate }) => opponent.addCandidate(candidate),
      'webrtc:peer_ready': opponent.opponentIsReady,
      connect() {
        console.info('[WebRTC] Socket reconnected — re-signaling ready for room:', roomCode);
        socket.emit('webrtc:ready', { roomCode });
        opponent.serviceIsBack();
      },
    },
    PeerEvents,
  );

  function becomeReady(): void {
    isReady = true;
    opponent.weAreReady();
  }

  return {
    media,
    async publish(cameraId?: string, microphoneId?: string): Promise<MediaStream> {
      const stream = await media.publish(cameraId, microphoneId);
      becomeReady();
      return stream;
    },
    signalReady(): void {
      socket.emit('webrtc:ready', { roomCode });
      becomeReady();
    },
    end(): void {
      removeHandlers();
      media.end();
      opponent.end();
      observers.end();
      stopFaceCam();
    },
  };
}

/** @param polite Whether this side gives way when both make an offer at once: one of the two must. */
export function startPeerSession(roomCode: string, polite: boolean, events: OpponentEvents): void {
  endPeerSession();
  current = openSession(roomCode, polite, events);
  // No camera stays on after signing out, whatever the page does then.
  sessionSignal().addEventListener('abort', endPeerSession);
}

export function endPeerSession(): void {
  current?.end();
  current = null;
}

/** Captures and sends the board camera and the microphone: those named, or else whatever is there. */
export async function publishCameraAndMic(
  cameraDeviceId?: string,
  micDeviceId?: string,
): Promise<MediaStream> {
  if (!current) throw new Error('WebRTC not initialized');
  return current.publish(cameraDeviceId, micDeviceId);
}

/** Tells the opponent that this side is ready, with a camera or without. */
export function signalReady(): void {
  if (current) current.signalReady();
  else console.warn('[WebRTC] signalReady called but no roomCode set');
}

export async function switchBoardCamera(deviceId: string): Promise<void> {
  await current?.media.switchCamera(deviceId);
}

export async function switchMicrophone(deviceId: string): Promise<void> {
  await current?.media.switchMicrophone(deviceId);
}

/** Lasts until the session ends. */
export function setMicMuted(muted: boolean): void {
  current?.media.setMuted(muted);
}
