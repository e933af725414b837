import { boardCameraSlots, type CameraSlot, type MonitoringProfile } from '#shared/camera/camera-profile';
import { useMonitoringStore } from './monitoring-store';

/** The camera that shows the board in a match: the one meant for it, or else the first over the table. */
export function pickBoardCameraSlot({ cameras }: MonitoringProfile): CameraSlot | null {
  const slots = boardCameraSlots(cameras);
  return slots.find(({ purpose }) => purpose === 'board') ?? slots[0] ?? null;
}

export const useBoardCameraSlot = () => useMonitoringStore(({ profile }) => pickBoardCameraSlot(profile));

export function setBoardCamera(deviceId: string): void {
  const { profile, addCameraSlot, setCameraSlotDevice } = useMonitoringStore.getState();
  setCameraSlotDevice(pickBoardCameraSlot(profile)?.id ?? addCameraSlot('board'), deviceId);
}

/** Lets it show the board until the player chooses one. For most players it is the only one. */
export function chooseFirstCamera(): void {
  const { profile, availableCameras } = useMonitoringStore.getState();
  const [first] = availableCameras;
  if (first?.deviceId && !pickBoardCameraSlot(profile)?.deviceId) setBoardCamera(first.deviceId);
}
