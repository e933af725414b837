import { useMonitoringStore } from '../camera-profiles/monitoring-store';
import { openFirst } from '../camera-turns';
import { stopTracks } from '../stop-tracks';
import { boardCameraConstraints, captureTable } from './capture';

type Kind = 'audio' | 'video';

const cameraQuality = () => useMonitoringStore.getState().profile.cameraQuality;

interface LocalMediaOptions {
  /** Sends what is there now. */
  onChange(): Promise<void>;
}

/** The player's board camera and microphone while a match lasts. */
export function publishLocalMedia({ onChange }: LocalMediaOptions) {
  let stream: MediaStream | null = null;
  let isMuted = false;
  let hasEnded = false;
  /** Counts the choices of each kind, since devices open in any order and the last one chosen counts. */
  const choices = { audio: 0, video: 0 };

  const trackOf = (kind: Kind) => stream?.getTracks().find((track) => track.kind === kind) ?? null;

  function applyMute(): void {
    for (const track of stream?.getAudioTracks() ?? []) track.enabled = !isMuted;
  }

  /** A capture that comes too late must not leave a device on. */
  function stillWanted(capture: MediaStream): void {
    if (!hasEnded) return;
    stopTracks(capture);
    throw new Error('WebRTC not initialized');
  }

  async function switchTo(kind: Kind, constraints: MediaTrackConstraints): Promise<void> {
    choices[kind] += 1;
    const choice = choices[kind];
    const open = () => navigator.mediaDevices.getUserMedia({ [kind]: constraints });
    const capture = await (kind === 'video' ? openFirst(open) : open());
    stillWanted(capture);
    if (choice !== choices[kind]) return stopTracks(capture);
    const former = trackOf(kind);
    stream ??= new MediaStream();
    if (former) stream.removeTrack(former);
    for (const track of capture.getTracks()) stream.addTrack(track);
    applyMute();
    await onChange();
    former?.stop();
  }

  return {
    trackOf,
    stream: () => stream,

    async publish(cameraId?: string, microphoneId?: string): Promise<MediaStream> {
      const capture = await openFirst(() => captureTable(cameraQuality(), cameraId, microphoneId));
      stillWanted(capture);
      const former = stream;
      stream = capture;
      applyMute();
      await onChange();
      stopTracks(former);
      return capture;
    },

    async switchCamera(deviceId: string): Promise<void> {
      const constraints = boardCameraConstraints(cameraQuality(), deviceId);
      const current = trackOf('video');
      // Opened a second time, a camera keeps to the size that it has already.
      if (current?.readyState === 'live' && current.getSettings().deviceId === deviceId) {
        return openFirst(() => current.applyConstraints(constraints));
      }
      return switchTo('video', constraints);
    },

    switchMicrophone: (deviceId: string) => switchTo('audio', { deviceId: { exact: deviceId } }),

    setMuted(muted: boolean): void {
      isMuted = muted;
      applyMute();
    },

    end(): void {
      hasEnded = true;
      stopTracks(stream);
    },
  };
}
