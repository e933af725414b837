import { desktopBridge } from '../../core/device/desktop-bridge';
import { type DeviceProblem, deviceProblem } from './device-problems';

export interface DeviceEvents {
  /** Called each time the device starts. */
  onTrack(track: MediaStreamTrack): void;
  /** Called when the device fails to start or stops. `keepOpen` goes on trying to open it. */
  onProblem(problem: DeviceProblem): void;
}

/** How long to wait before trying again to open a device that failed. */
const RETRY_MS = 1000;

/** Opens a device, and reopens it whenever it stops or fails. Returns a function that closes it. */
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
    // `ended` fires when the device is unplugged or its driver crashes, not when `stop()` is called.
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

/** Makes the operating system ask for permission if it has to. A refusal is ignored here: `getUserMedia` reports it. */
async function ensureMediaAccess(kind: 'camera' | 'microphone'): Promise<void> {
  await desktopBridge()
    ?.requestMediaAccess(kind)
    .catch(() => {});
}
