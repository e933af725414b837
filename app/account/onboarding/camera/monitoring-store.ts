/*
 * Keeps the camera profile in a store and, under one key, in the storage of the device. The saved
 * profile is read when the store is created and its quality is repaired on the way in. Both
 * setters go through changeQuality, which writes the whole profile back before it updates the
 * store.
 */
import {
  CAMERA_RESOLUTIONS,
  type CameraQuality,
  type CameraResolution,
  DEFAULT_CAMERA_PROFILE,
  DEFAULT_CAMERA_QUALITY,
} from '#shared/camera/camera-defaults';
import { finiteOrNull, numberOr } from '#shared/lib/numbers';
import { hasOwnKey, isRecord } from '#shared/lib/records';
import { createDeviceStore } from '../../../core/device/device-store';
import { storedJson } from '../../../core/device/stored-value';

/** The player's whole camera setup is kept as one; only its quality is asked for here. */
interface CameraProfile {
  cameraQuality: CameraQuality;
  /**
   * Fields that aren't known here are carried along, so that writing the profile back doesn't drop
   * e.g. its cameras.
   */
  [field: string]: unknown;
}

interface MonitoringStore {
  profile: CameraProfile;
  setCameraResolution(resolution: CameraResolution): void;
  setCameraFrameRate(frameRate: number): void;
}

function newProfile() {
  // A UUID without hyphens has 32 hex digits, of which the first 21 are kept.
  const id = crypto.randomUUID().replaceAll('-', '').slice(0, 21);
  return { ...DEFAULT_CAMERA_PROFILE, id, cameraDeviceId: '' };
}

function readQuality(found: unknown): CameraQuality {
  const { resolution, frameRate, brightness, contrast } = isRecord(found) ? found : {};
  // The fields are checked one by one: with a resolution of "8k" and a frame rate of 30, only the
  // resolution is replaced.
  return {
    resolution: hasOwnKey(CAMERA_RESOLUTIONS, resolution) ? resolution : DEFAULT_CAMERA_QUALITY.resolution,
    frameRate: numberOr(frameRate, DEFAULT_CAMERA_QUALITY.frameRate),
    brightness: finiteOrNull(brightness),
    contrast: finiteOrNull(contrast),
  };
}

const storedProfile = storedJson<CameraProfile>('vyr_monitoring_profile', (found) =>
  isRecord(found) ? { ...found, cameraQuality: readQuality(found.cameraQuality) } : newProfile(),
);

export const useMonitoringStore = createDeviceStore<MonitoringStore>()((set, get) => {
  function changeQuality(changes: Partial<CameraQuality>): void {
    const { profile } = get();
    // Both levels are copied, so that the old profile isn't changed and subscribers comparing by
    // identity notice the new one.
    const changed = { ...profile, cameraQuality: { ...profile.cameraQuality, ...changes } };
    storedProfile.write(changed);
    set({ profile: changed });
  }

  return {
    profile: storedProfile.read(),
    setCameraResolution: (resolution) => changeQuality({ resolution }),
    setCameraFrameRate: (frameRate) => changeQuality({ frameRate }),
  };
});
