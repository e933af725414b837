import { desktopBridge } from '../../core/device/desktop-bridge';
import { type DeviceProblem, deviceProblem } from './device-problems';

/** What whoever uses a device hears of it. */
export interface DeviceEvents {
  /** It has started, for the first time or again. */
  onTrack(track: MediaStreamTrack): void;
  /** It doesn't start, or has stopped. It is tried again until it does. */
  onProblem(problem: DeviceProblem): void;
}

/** How soon that is: the other program may have closed it by then, or the player may have plugged it in. */
const RETRY_MS = 1000;

/** Opens a device, and again whenever it stops, until the answered function is called. */
export function keepOpen(
  { kind, deviceId }: { kind: 'camera' | 'microphone'; deviceId: string },
  open: () => Promise<MediaStream>,
  { onTrack, onProblem }: DeviceEvents,
): () => void {
  let isWanted = true;
  let track: MediaStreamTrack | undefined;
  let retry: ReturnType<typeof setTimeout>;
  let problem: DeviceProblem | null = null;

  function report(found: DeviceProblem, reason: unknown): void {
    if (found !== problem) console.warn('[Camera] Stream failed for device', deviceId, reason);
    problem = found;
    onProblem(found);
  }

  async function start(): Promise<void> {
    if (!isWanted) return;
    const stream = await open().catch((error) => {
      if (!isWanted) return;
      report(deviceProblem(error), error);
      retry = setTimeout(start, RETRY_MS);
    });
    track = stream?.getTracks()[0];
    if (!isWanted) return track?.stop();
    // Only a device that went away ends by itself, or one whose driver has crashed and that is there again at once.
    track?.addEventListener('ended', () => {
      report('missing', 'it has stopped');
      void start();
    });
    if (!track) return;
    problem = null;
    onTrack(track);
  }

  void ensureMediaAccess(kind).then(start);
  return () => {
    isWanted = false;
    clearTimeout(retry);
    track?.stop();
  };
}

/** Has the operating system ask the player, where it does. The device itself tells best whether it may be used. */
async function ensureMediaAccess(kind: 'camera' | 'microphone'): Promise<void> {
  await desktopBridge()
    ?.requestMediaAccess(kind)
    .catch(() => {});
}
