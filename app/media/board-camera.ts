import { boardCameraSlots, type CameraSlot, type MonitoringProfile } from '#shared/camera/camera-profile';
import { useMonitoringStore } from './camera-profiles/monitoring-store';

/** The camera that looks at the player's table in a match. */
export function pickBoardCameraSlot(
  cameras: readonly CameraSlot[],
  cameraDeviceId: string,
): CameraSlot | null {
  const slots = boardCameraSlots(cameras);
  return (
    slots.find(({ purpose }) => purpose === 'board') ??
    slots.find(({ deviceId }) => deviceId === cameraDeviceId) ??
    slots[0] ??
    null
  );
}

export const useBoardCameraSlot = () =>
  useMonitoringStore(({ profile }) => pickBoardCameraSlot(profile.cameras, profile.cameraDeviceId));

/** The device of that camera, or "" for whichever there is. */
export function boardCameraDevice({ cameras, cameraDeviceId }: MonitoringProfile): string {
  return pickBoardCameraSlot(cameras, cameraDeviceId)?.deviceId || cameraDeviceId;
}
