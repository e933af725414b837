import type { CameraQuality } from '#shared/camera/camera-profile';
import { CAMERA_RESOLUTIONS } from '#shared/camera/camera-resolutions';
import type { CameraPicture } from '../devices/cameras';
import { useMonitoringStore } from './monitoring-store';

export function pictureOf({ resolution, frameRate }: CameraQuality): CameraPicture {
  const { width, height } = CAMERA_RESOLUTIONS[resolution];
  return { width, height, frameRate };
}

/** The resolution and frame rate requested for the preview on the setup page. */
export function previewPicture(): CameraPicture {
  const { width, height } =
    CAMERA_RESOLUTIONS[useMonitoringStore.getState().profile.cameraQuality.resolution];
  return { width, height };
}

/** Small, to leave the bandwidth to the board camera. */
const FACE_PICTURE: CameraPicture = { width: 320, height: 240, frameRate: 15 };
export const facePicture = () => FACE_PICTURE;
