import type { MonitoringProfile } from '#shared/camera/camera-profile';
import { pickBoardCameraSlot } from './camera-profiles/board-slot';
import { useMonitoringStore } from './camera-profiles/monitoring-store';

export const useBoardCameraSlot = () =>
  useMonitoringStore(({ profile }) => pickBoardCameraSlot(profile.cameras, profile.cameraDeviceId));

/** The device of the camera that shows the board, or "" for whichever there is. */
export function boardCameraDevice({ cameras, cameraDeviceId }: MonitoringProfile): string {
  return pickBoardCameraSlot(cameras, cameraDeviceId)?.deviceId || cameraDeviceId;
}
