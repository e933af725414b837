import { desktopBridge } from '../core/device/desktop-bridge';
import { stopTracks } from './stop-tracks';

interface CaptureOptions {
  constraints: MediaStreamConstraints;
  /** What the operating system is asked for first. */
  access?: 'camera' | 'microphone';
  onStart: (stream: MediaStream) => void;
  onFailure: (error: unknown) => void;
}

/** Opens a device. The answered function closes it, whenever it opens; nothing is heard of it from then on. */
export function startCapture({ constraints, access, onStart, onFailure }: CaptureOptions): () => void {
  let isWanted = true;
  let stream: MediaStream | undefined;

  async function open(): Promise<void> {
    if (access) await ensureMediaAccess(access);
    if (!isWanted) return;
    const opened = await navigator.mediaDevices.getUserMedia(constraints);
    if (!isWanted) return stopTracks(opened);
    stream = opened;
    onStart(opened);
  }

  open().catch((error) => {
    if (isWanted) onFailure(error);
  });
  return () => {
    isWanted = false;
    stopTracks(stream);
  };
}

/** Has the operating system ask the player, where it does. The device itself tells best whether it may be used. */
export async function ensureMediaAccess(kind: 'camera' | 'microphone'): Promise<boolean> {
  try {
    return (await desktopBridge()?.requestMediaAccess(kind)) ?? true;
  } catch {
    return true;
  }
}
