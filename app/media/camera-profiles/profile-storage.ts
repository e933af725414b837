import { storedJson, storedSwitch } from '#modules/kit/device/stored-value';
import {
  type MonitoringProfile,
  migrateMonitoringProfile,
  newMonitoringProfile,
} from '#shared/camera/camera-profile';

const CURRENT = 'vyr_monitoring_profile';
const SAVED = 'vyr_monitoring_profiles';
const CURRENT_ID = 'vyr_monitoring_active_profile';

export const { read: readStoredProfile, follow: followStoredProfile } = storedJson(
  'device',
  CURRENT,
  (found) => migrateMonitoringProfile(found) ?? newMonitoringProfile(),
);

/** Invalid entries are left out. */
export const { read: readSavedProfiles, follow: followSavedProfiles } = storedJson(
  'device',
  SAVED,
  (found) => (Array.isArray(found) ? found.flatMap((entry) => migrateMonitoringProfile(entry) ?? []) : []),
);

/** Stored, so that a reload doesn't turn a face cam on again that the player has turned off. */
export const faceCamSwitch = storedSwitch('device', 'qlmr_face_cam', true);

// These functions throw when the browser refuses to store, so that callers don't report an unsaved profile as saved.

export function writeSavedProfiles(profiles: readonly MonitoringProfile[]): void {
  localStorage.setItem(SAVED, JSON.stringify(profiles));
}

export function writeCurrentProfile(profile: MonitoringProfile): void {
  localStorage.setItem(CURRENT, JSON.stringify(profile));
}

export function writeCurrentId(id: string): void {
  localStorage.setItem(CURRENT_ID, id);
}

/** Saves the current profile, and returns the list of saved profiles with it included. */
export function persistProfile(profile: MonitoringProfile): MonitoringProfile[] {
  writeCurrentProfile(profile);
  const saved = readSavedProfiles();
  const index = saved.findIndex(({ id }) => id === profile.id);
  const profiles = index < 0 ? [...saved, profile] : saved.with(index, profile);
  writeSavedProfiles(profiles);
  writeCurrentId(profile.id);
  return profiles;
}
