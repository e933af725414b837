import { boardCameraSlots } from '#shared/camera/camera-profile';
import { useMonitoringStore } from './monitoring-store';

/** Lets it show the board until the player chooses one. For most players it is the only one. */
export function chooseFirstCamera(): void {
  const { profile, availableCameras, addCameraSlot, setCameraSlotDevice } = useMonitoringStore.getState();
  const boards = boardCameraSlots(profile.cameras);
  const deviceId = profile.cameraDeviceId || availableCameras[0]?.deviceId;
  if (!deviceId || boards.some((slot) => slot.deviceId !== '')) return;
  setCameraSlotDevice(boards[0]?.id ?? addCameraSlot('board'), deviceId);
}
