import { boardCameraSlots, type CameraSlot } from '#shared/camera/camera-profile';

/** The camera that shows the board in a match: the one meant for it, or else the one that older setups name. */
export function pickBoardCameraSlot(
  cameras: readonly CameraSlot[],
  cameraDeviceId: string,
): CameraSlot | null {
  const slots = boardCameraSlots(cameras);
  const isNamed = ({ deviceId }: CameraSlot) => deviceId !== '' && deviceId === cameraDeviceId;
  return slots.find(({ purpose }) => purpose === 'board') ?? slots.find(isNamed) ?? slots[0] ?? null;
}
