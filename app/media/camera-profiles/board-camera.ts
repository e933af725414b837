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
  const slot = pickBoardCameraSlot(profile);
  if (slot) setCameraSlotDevice(slot.id, deviceId);
  else addCameraSlot('board', deviceId);
}

/** For what nobody has asked for: when it can't be saved, everything else goes on. */
export function changeUnasked(change: () => void): void {
  try {
    change();
  } catch (error) {
    console.warn('[Camera] The setup could not be saved:', error);
  }
}

/** Lets it show the board until the player chooses one. For most players it is the only one. */
export function chooseFirstCamera(): void {
  const { profile, availableCameras } = useMonitoringStore.getState();
  const [first] = availableCameras;
  if (first?.deviceId && !pickBoardCameraSlot(profile)?.deviceId) {
    changeUnasked(() => setBoardCamera(first.deviceId));
  }
}
