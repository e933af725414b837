import { openFirst, openInTurn } from './camera-turns';
import type { DeviceProblem } from './device-problems';
import { type DeviceEvents, keepOpen } from './keep-open';

export interface CameraPicture {
  width: number;
  height: number;
  /** Without it the camera chooses. */
  frameRate?: number;
}

export interface CameraUse extends DeviceEvents {
  /** "" for the system's default. */
  deviceId: string;
  /**
   * The requested resolution, read each time the camera starts. A camera that doesn't support it delivers its nearest
   * one.
   */
  picture(): CameraPicture;
  /** Whether the opponent sees this picture. Then other windows have to use the resolution chosen here. */
  isForMatch?: boolean;
}

export function cameraConstraints(deviceId: string, picture: CameraPicture): MediaTrackConstraints {
  return { ...picture, ...(deviceId && { deviceId: { exact: deviceId } }) };
}

const cameras = new Map<string, ReturnType<typeof shareCamera>>();

/**
 * Opens a camera. All code has to use this function, because uses of one camera share its resolution. Each use gets its
 * own track, scaled to its `picture`. Returns a function that ends the use.
 */
export function openCamera(use: CameraUse): () => void {
  const camera = cameras.get(use.deviceId) ?? shareCamera(use.deviceId);
  cameras.set(use.deviceId, camera);
  return camera.join(use);
}

type Needs = Required<CameraPicture> & { isForMatch: boolean };

const isMore = (needs: Needs, than: Needs) =>
  needs.width > than.width ||
  needs.height > than.height ||
  needs.frameRate > than.frameRate ||
  (needs.isForMatch && !than.isForMatch);

/** Opens the camera once for all uses in this window, with the largest resolution that any of them needs. */
function shareCamera(deviceId: string) {
  const uses = new Map<CameraUse, MediaStreamTrack | null>();
  let opened: Needs | null = null;
  let source: MediaStreamTrack | null = null;
  let problem: DeviceProblem | null = null;
  let close = () => {};
  let isUpdateDue = false;

  function needs(): Needs {
    const all = [...uses.keys()];
    const pictures = all.map(({ picture }) => picture());
    return {
      width: Math.max(...pictures.map(({ width }) => width)),
      height: Math.max(...pictures.map(({ height }) => height)),
      frameRate: Math.max(...pictures.map(({ frameRate = 0 }) => frameRate)),
      isForMatch: all.some(({ isForMatch }) => isForMatch),
    };
  }

  function serve(use: CameraUse): void {
    if (problem) use.onProblem(problem);
    if (!source) return;
    const track = source.clone();
    uses.set(use, track);
    // Constraints of a clone can only scale its picture down.
    track.applyConstraints({ ...use.picture() }).catch(() => {});
    use.onTrack(track);
  }

  function serveAll(): void {
    for (const use of [...uses.keys()]) serve(use);
  }

  function getStream(): Promise<MediaStream> {
    opened = needs();
    const { width, height, frameRate } = opened;
    const video = cameraConstraints(deviceId, { width, height, ...(frameRate && { frameRate }) });
    return navigator.mediaDevices.getUserMedia({ video });
  }

  function capture(open: () => Promise<MediaStream>): () => void {
    const stop = keepOpen({ kind: 'camera', deviceId }, open, {
      onTrack(track) {
        source = track;
        problem = null;
        serveAll();
      },
      onProblem(found) {
        source = null;
        problem = found;
        serveAll();
      },
    });
    return () => {
      stop();
      source = null;
      // The camera stays on until all clones of its track are stopped.
      for (const track of uses.values()) track?.stop();
    };
  }

  function update(): void {
    isUpdateDue = false;
    const wanted = uses.size > 0 ? needs() : null;
    if (wanted && opened && !isMore(wanted, opened)) {
      for (const [use, track] of uses) if (!track) serve(use);
      return;
    }
    close();
    opened = wanted;
    problem = null;
    if (!wanted) close = () => {};
    else if (wanted.isForMatch) close = capture(() => openFirst(deviceId, getStream));
    else close = openInTurn(deviceId, () => capture(getStream));
  }

  /** Handles all uses that start or end in the same task at once, so that the camera isn't restarted for each. */
  function updateSoon(): void {
    if (!isUpdateDue) queueMicrotask(update);
    isUpdateDue = true;
  }

  return {
    join(use: CameraUse): () => void {
      uses.set(use, null);
      updateSoon();
      return () => {
        uses.get(use)?.stop();
        uses.delete(use);
        updateSoon();
      };
    },
  };
}
