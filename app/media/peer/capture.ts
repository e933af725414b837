import type { CameraQuality } from '#shared/camera/camera-profile';
import { CAMERA_RESOLUTIONS } from '#shared/camera/camera-resolutions';

const exactly = (deviceId: string | undefined) => (deviceId ? { deviceId: { exact: deviceId } } : {});

/** A camera that can't meet them still delivers what it has. */
export function boardCameraConstraints(
  { resolution, frameRate }: CameraQuality,
  deviceId?: string,
): MediaTrackConstraints {
  const { width, height } = CAMERA_RESOLUTIONS[resolution];
  return {
    width: { ideal: width },
    height: { ideal: height },
    frameRate: { ideal: frameRate },
    ...exactly(deviceId),
  };
}

export function microphoneConstraints(deviceId?: string): MediaTrackConstraints {
  return { echoCancellation: true, noiseSuppression: true, autoGainControl: true, ...exactly(deviceId) };
}

/**
 * The board camera and the microphone. A device that was chosen must be there; of the others, what is there will do, so
 * that a player without a microphone is still seen.
 */
export async function captureTable(
  quality: CameraQuality,
  cameraId?: string,
  microphoneId?: string,
): Promise<MediaStream> {
  const video = boardCameraConstraints(quality, cameraId);
  const audio = microphoneConstraints(microphoneId);
  const attempts: MediaStreamConstraints[] = [{ video, audio }];
  if (!microphoneId) attempts.push({ video });
  if (!cameraId) attempts.push({ audio });

  let failure: unknown;
  for (const constraints of attempts) {
    try {
      return await navigator.mediaDevices.getUserMedia(constraints);
    } catch (error) {
      failure ??= error;
    }
  }
  throw failure;
}
