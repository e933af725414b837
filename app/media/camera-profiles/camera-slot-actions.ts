/*
 * Creates the store actions that add, change and remove the camera slots of the current profile.
 * They read the state anew through `get` on each call, so that consecutive calls build on each
 * other. Changes to the profile go through `keep` or `edit`, which also save it, while a mere
 * change of the active slot goes through `set`.
 */
import {
  boardCameraSlots,
  type CameraPurpose,
  type CameraSlot,
  cameraSlotLabel,
  isFaceCamSlot,
  newCameraSlot,
} from '#shared/camera/camera-profile';
import { changeSlot, type MonitoringAccess } from './monitoring-state';
import { faceCamSwitch } from './profile-storage';

/** A profile has at most one face cam. Its last board camera can't be removed. */
export function cameraSlotActions({ get, set, keep, edit }: MonitoringAccess) {
  const slots = () => get().profile.cameras;
  const faceCam = () => slots().find(isFaceCamSlot);

  function isOnlyBoardCamera(slotId: string): boolean {
    // Two entries are enough to decide. An unknown id gives false.
    const [first, second] = boardCameraSlots(slots());
    return first?.id === slotId && !second;
  }

  function editSlot(slotId: string, changes: Partial<CameraSlot>): void {
    keep(changeSlot(get().profile, slotId, () => changes));
  }

  function removeCameraSlot(slotId: string): void {
    const { profile, activeCameraSlotId } = get();
    const cameras = slots().filter(({ id }) => id !== slotId);
    // Equal lengths mean that no slot has this id, so nothing is saved.
    if (cameras.length === slots().length || isOnlyBoardCamera(slotId)) return;
    // If the active slot goes, the first remaining board camera takes its place. Otherwise the
    // selection stays.
    const wasActive = activeCameraSlotId === slotId;
    keep(
      { ...profile, cameras },
      wasActive ? { activeCameraSlotId: boardCameraSlots(cameras)[0]?.id ?? null } : {},
    );
  }

  return {
    /** Returns the id of the new slot, or of the existing face cam if a second one is requested. */
    addCameraSlot(purpose: CameraPurpose, deviceId = ''): string {
      const existing = purpose === 'portrait' && faceCam();
      if (existing) return existing.id;
      const slot = newSlot(purpose, deviceId);
      keep({ ...get().profile, cameras: [...slots(), slot] }, { activeCameraSlotId: slot.id });
      return slot.id;
    },

    removeCameraSlot,
    setCameraSlotDevice: (slotId: string, deviceId: string) => editSlot(slotId, { deviceId }),

    setCameraSlotPurpose(slotId: string, purpose: CameraPurpose): void {
      if (purpose === 'portrait') {
        const isThere = slots().some(({ id }) => id === slotId);
        // Without a face cam the id is compared with itself, so the place is free. It also counts
        // as free for the slot that already is the face cam.
        const isTaken = (faceCam()?.id ?? slotId) !== slotId;
        if (!isThere || isTaken || isOnlyBoardCamera(slotId)) return;
      }
      editSlot(slotId, { purpose, label: cameraSlotLabel(purpose) });
    },

    setCameraSlotMirrored: (slotId: string, mirrored: boolean) => editSlot(slotId, { mirrored }),
    setCameraSlotFlippedVertical: (slotId: string, flippedVertical: boolean) =>
      editSlot(slotId, { flippedVertical }),

    setActiveCameraSlot(slotId: string | null): void {
      // The face cam can't become the active slot. Null clears the selection.
      if (slotId === null || faceCam()?.id !== slotId) set({ activeCameraSlotId: slotId });
    },

    getActiveSlot: (): CameraSlot | null => slots().find(({ id }) => id === get().activeCameraSlotId) ?? null,

    /** `null` removes the face cam. */
    setFaceCamDevice(deviceId: string | null): void {
      const existing = faceCam();
      // An empty id counts as null here. A new face cam is added through `edit`, which leaves the
      // active slot alone, unlike `addCameraSlot`.
      if (existing && deviceId) editSlot(existing.id, { deviceId });
      else if (existing) removeCameraSlot(existing.id);
      else if (deviceId) edit({ cameras: [...slots(), newSlot('portrait', deviceId)] });
    },

    getFaceCamDeviceId: (): string | null => faceCam()?.deviceId || null,
    setFaceCamEnabled(faceCamEnabled: boolean): void {
      set({ faceCamEnabled });
      // The switch isn't part of the profile, so it has to be stored separately.
      faceCamSwitch.write(faceCamEnabled);
    },
  };
}

function newSlot(purpose: CameraPurpose, deviceId: string): CameraSlot {
  return { ...newCameraSlot(), purpose, deviceId, label: cameraSlotLabel(purpose) };
}
