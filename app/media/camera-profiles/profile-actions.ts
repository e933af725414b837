/*
 * Creates, switches, renames, copies and deletes monitoring profiles. Actions that change the
 * content of the current profile use `keep`, which also updates its entry in the saved list, while
 * `save` writes just the list. Switching profiles also resets the selected camera and zone through
 * `selectionIn`.
 */
import {
  boardCameraSlots,
  type MonitoringProfile,
  newCameraSlot,
  newMonitoringProfile,
} from '#shared/camera/camera-profile';
import { newShortId } from '#shared/lib/ids';
import { updateItem } from '#shared/lib/lists';
import type { MonitoringAccess, MonitoringState } from './monitoring-state';
import {
  readSavedProfiles,
  readStoredProfile,
  writeCurrentId,
  writeCurrentProfile,
  writeSavedProfiles,
} from './profile-storage';

export function profileActions({ get, set, keep }: MonitoringAccess) {
  const findSaved = (id: string) => get().savedProfiles.find((profile) => profile.id === id);

  function save(savedProfiles: MonitoringProfile[]): void {
    set({ savedProfiles });
    writeSavedProfiles(savedProfiles);
  }

  return {
    createProfile(name: string): string {
      const profile = { ...newMonitoringProfile(name), cameras: [newCameraSlot()] };
      keep(profile, selectionIn(profile));
      return profile.id;
    },

    switchProfile(id: string): void {
      const profile = findSaved(id);
      if (!profile) return;
      // The saved list isn't written, because switching changes none of its entries.
      set({ profile, ...selectionIn(profile) });
      writeCurrentProfile(profile);
      writeCurrentId(id);
    },

    deleteProfile(id: string): void {
      const remaining = get().savedProfiles.filter((profile) => profile.id !== id);
      const [next] = remaining;
      if (next && get().profile.id === id) {
        set({ profile: next, ...selectionIn(next) });
        writeCurrentProfile(next);
      }
      save(remaining);
    },

    renameProfile(id: string, name: string): void {
      const { profile } = get();
      // The current profile exists twice, as `profile` and as an entry of the list, and `keep`
      // updates both. Any other profile exists only in the list.
      if (profile.id === id) keep({ ...profile, name });
      else save(updateItem(get().savedProfiles, id, { name }));
    },

    /** Also switches to the copy. */
    duplicateProfile(id: string, name: string): string {
      // An unknown id copies the current profile. Because the copy has a new id, `persistProfile`
      // appends it and doesn't replace the original.
      const copy = { ...(findSaved(id) ?? get().profile), id: newShortId(), name };
      keep(copy);
      return copy.id;
    },

    saveProfile: () => keep(get().profile),
    loadProfile: () => set({ profile: readStoredProfile() }),
    loadSavedProfiles: () => set({ savedProfiles: readSavedProfiles() }),
  };
}

/**
 * The old zone selection is dropped, since its id belongs to the previous profile.
 */
function selectionIn({ cameras }: MonitoringProfile): Partial<MonitoringState> {
  return { activeCameraSlotId: boardCameraSlots(cameras)[0]?.id ?? null, activeZoneId: null };
}
