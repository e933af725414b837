import type { CameraQuality } from '#shared/camera/camera-profile';
import { CAMERA_RESOLUTIONS } from '#shared/camera/camera-resolutions';
import type { CameraPicture } from '../devices/cameras';
import { useMonitoringStore } from './monitoring-store';

export function pictureOf({ resolution, frameRate }: CameraQuality): CameraPicture {
  const { width, height } = CAMERA_RESOLUTIONS[resolution];
  return { width, height, frameRate };
}

/** What a camera that is being set up is asked for. */
export function previewPicture(): CameraPicture {
  const { width, height } =
    CAMERA_RESOLUTIONS[useMonitoringStore.getState().profile.cameraQuality.resolution];
  return { width, height };
}

/** Small, since the board needs the room. */
const FACE_PICTURE: CameraPicture = { width: 320, height: 240, frameRate: 15 };
export const facePicture = () => FACE_PICTURE;
