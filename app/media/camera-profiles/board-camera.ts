import { boardCameraSlots, type CameraSlot, type MonitoringProfile } from '#shared/camera/camera-profile';
import { useMonitoringStore } from './monitoring-store';

/** The slot with purpose "board", else the one whose device was chosen at the table, else the first board camera. */
export function pickBoardCameraSlot({
  cameras,
  cameraDeviceId,
}: Pick<MonitoringProfile, 'cameras' | 'cameraDeviceId'>): CameraSlot | null {
  const slots = boardCameraSlots(cameras);
  return (
    slots.find(({ purpose }) => purpose === 'board') ??
    slots.find(({ deviceId }) => deviceId === cameraDeviceId) ??
    slots[0] ??
    null
  );
}

export const useBoardCameraSlot = () => useMonitoringStore(({ profile }) => pickBoardCameraSlot(profile));

/** The camera with which a match starts; "" for the system's default. */
export function boardDeviceId({ cameras, cameraDeviceId }: MonitoringProfile): string {
  return cameras.find(({ purpose }) => purpose === 'board')?.deviceId || cameraDeviceId;
}

/**
 * For changes that the player hasn't asked for: if they can't be saved, the error is logged and the caller continues.
 */
export function changeUnasked(change: () => void): void {
  try {
    change();
  } catch (error) {
    console.warn('[Camera] The setup could not be saved:', error);
  }
}

/** Adds a board camera to a profile without any: the device chosen at the table, else the first available one. */
export function chooseFirstCamera(): void {
  const { profile, availableCameras, addCameraSlot } = useMonitoringStore.getState();
  const deviceId = profile.cameraDeviceId || availableCameras[0]?.deviceId;
  if (deviceId && boardCameraSlots(profile.cameras).length === 0) {
    changeUnasked(() => addCameraSlot('board', deviceId));
  }
}
