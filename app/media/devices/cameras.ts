import { openFirst, openInTurn } from './camera-turns';
import type { DeviceProblem } from './device-problems';
import { type DeviceEvents, keepOpen } from './keep-open';

export interface CameraPicture {
  width: number;
  height: number;
  /** Left to the camera where it doesn't matter. */
  frameRate?: number;
}

export interface CameraUse extends DeviceEvents {
  /** "" for the system's default. */
  deviceId: string;
  /** What is needed of it here, asked for whenever it starts. A camera that can't deliver it delivers what it has. */
  picture(): CameraPicture;
  /** The opponent sees it: other windows have to take it as it is opened here. */
  isForMatch?: boolean;
}

export function cameraConstraints(deviceId: string, picture: CameraPicture): MediaTrackConstraints {
  return { ...picture, ...(deviceId && { deviceId: { exact: deviceId } }) };
}

const cameras = new Map<string, ReturnType<typeof shareCamera>>();

/**
 * The one way to a camera, whatever it is needed for. Each use gets a track of its own, in the size that it asks for.
 * Answers the function that ends it.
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

/** Opens a camera once for all that it is used for in this window: whoever opens it first decides on its size. */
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
    // Beside the source it can only make its picture smaller.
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
      // It is on for as long as one of them lives.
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

  /** Once for all that come and go at the same moment. */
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
