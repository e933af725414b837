import { boardCameraSlots, type CameraSlot, type MonitoringProfile } from '#shared/camera/camera-profile';
import { useMonitoringStore } from './monitoring-store';

/** The camera that shows the board: the one meant for it, else the one chosen at the table, else the first over it. */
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

/** What a match begins with; "" for the system's default. */
export function boardDeviceId({ cameras, cameraDeviceId }: MonitoringProfile): string {
  return cameras.find(({ purpose }) => purpose === 'board')?.deviceId || cameraDeviceId;
}

/** For what nobody has asked for: when it can't be saved, everything else goes on. */
export function changeUnasked(change: () => void): void {
  try {
    change();
  } catch (error) {
    console.warn('[Camera] The setup could not be saved:', error);
  }
}

/** Lets a camera show the board of a player who has set none up. For most players it is the only one. */
export function chooseFirstCamera(): void {
  const { profile, availableCameras, addCameraSlot } = useMonitoringStore.getState();
  const deviceId = profile.cameraDeviceId || availableCameras[0]?.deviceId;
  if (deviceId && boardCameraSlots(profile.cameras).length === 0) {
    changeUnasked(() => addCameraSlot('board', deviceId));
  }
}
