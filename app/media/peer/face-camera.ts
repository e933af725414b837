import { taskQueue } from '#shared/lib/task-queue';
import { listenerList } from '../../core/async/listeners';
import { useMonitoringStore } from '../camera-profiles/monitoring-store';
import { stopTracks } from '../stop-tracks';

export function faceCamConstraints(deviceId: string): MediaTrackConstraints {
  return { deviceId: { exact: deviceId }, width: 320, height: 240, frameRate: 15 };
}

let faceStream: MediaStream | null = null;
const listeners = listenerList();

/** The player's own face as it is sent, or null. */
export function getFaceCamStream(): MediaStream | null {
  return faceStream;
}

/** Calls the listener with the stream after every change; answers the function that removes it. */
export function subscribeFaceCamStream(listener: (stream: MediaStream | null) => void): () => void {
  return listeners.add(() => listener(faceStream));
}

function show(stream: MediaStream | null): void {
  if (faceStream === stream) return;
  faceStream = stream;
  listeners.tell();
}

function activeFaceDevice(): string | null {
  const { faceCamEnabled, getFaceCamDeviceId } = useMonitoringStore.getState();
  return faceCamEnabled ? getFaceCamDeviceId() : null;
}

export const faceTrack = () => faceStream?.getVideoTracks()[0] ?? null;

/** Keeps the face camera that the player has chosen captured and sent, until the returned function is called. */
export function publishFaceCam(send: (track: MediaStreamTrack | null) => Promise<void>): () => void {
  const queue = taskQueue();
  let device: string | null = null;
  let hasEnded = false;

  /** What was sent before goes only once the new picture is on its way. */
  async function replace(stream: MediaStream | null): Promise<void> {
    const former = faceStream;
    show(stream);
    await send(faceTrack()).catch(() => {});
    stopTracks(former);
  }

  async function capture(deviceId: string): Promise<MediaStream | null> {
    try {
      return await navigator.mediaDevices.getUserMedia({ video: faceCamConstraints(deviceId) });
    } catch (error) {
      console.warn('[WebRTC] Face cam capture failed:', error);
      return null;
    }
  }

  async function refresh(): Promise<void> {
    if (hasEnded) return;
    const wanted = activeFaceDevice();
    if (wanted && wanted === device && faceTrack()?.readyState === 'live') return send(faceTrack());
    const stream = wanted ? await capture(wanted) : null;
    if (hasEnded) return stopTracks(stream);
    device = stream && wanted;
    stream?.getVideoTracks()[0]?.addEventListener('ended', () => {
      if (faceStream === stream) show(null);
    });
    await replace(stream);
  }

  let watched = activeFaceDevice();
  const unsubscribe = useMonitoringStore.subscribe(() => {
    const current = activeFaceDevice();
    if (current === watched) return;
    watched = current;
    void queue(refresh);
  });
  void queue(refresh);

  return () => {
    hasEnded = true;
    unsubscribe();
    stopTracks(faceStream);
    show(null);
  };
}
