import { PeerEvents } from '#shared/api/peer-signalling';
import { type GameSocket, getGameSocket } from '../../core/realtime/game-socket';
import { handleEvents } from '../../core/realtime/handle-events';
import { sessionSignal } from '../../core/session/session';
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

  /** What can't be said now would be out of date later, and is said anew when the service is back. */
  const say: GameSocket['emit'] = (...message) => {
    if (socket.connected) socket.emit(...message);
    return socket;
  };
  const signalReady = () => say('webrtc:ready', { roomCode });

  const opponent = connectToOpponent({
    isPolite,
    localTracks,
    isServiceReached: () => socket.connected,
    sendDescription: (description) => say('webrtc:signal', { roomCode, description }),
    sendCandidate: (candidate) => say('webrtc:ice_candidate', { roomCode, candidate }),
    askForOffer: signalReady,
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
        signalReady();
        opponent.serviceIsBack();
      },
    },
    PeerEvents,
  );

  return {
    media,
    signalReady,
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
  return current.media.publish(cameraDeviceId, micDeviceId);
}

/** Tells the opponent that this side is ready, with a camera or without. */
export function signalReady(): void {
  if (current) current.signalReady();
  else console.warn('[WebRTC] signalReady called but no roomCode set');
}

/** The camera that the opponent sees, or "" for none. */
export function sentCameraId(): string {
  return current?.media.trackOf('video')?.getSettings().deviceId ?? '';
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
