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

/** Without the entries that are none. */
export const { read: readSavedProfiles, follow: followSavedProfiles } = storedJson(
  'device',
  SAVED,
  (found) => (Array.isArray(found) ? found.flatMap((entry) => migrateMonitoringProfile(entry) ?? []) : []),
);

/** Whoever hides their face must not be shown again by a reload. */
export const faceCamSwitch = storedSwitch('device', 'qlmr_face_cam', true);

// The writing functions throw when the storage refuses, so that nobody takes a setup for saved that isn't.

export function writeSavedProfiles(profiles: readonly MonitoringProfile[]): void {
  localStorage.setItem(SAVED, JSON.stringify(profiles));
}

export function writeCurrentProfile(profile: MonitoringProfile): void {
  localStorage.setItem(CURRENT, JSON.stringify(profile));
}

export function writeCurrentId(id: string): void {
  localStorage.setItem(CURRENT_ID, id);
}

/** Writes the current profile, and answers the saved ones with it among them. */
export function persistProfile(profile: MonitoringProfile): MonitoringProfile[] {
  writeCurrentProfile(profile);
  const saved = readSavedProfiles();
  const index = saved.findIndex(({ id }) => id === profile.id);
  const profiles = index < 0 ? [...saved, profile] : saved.with(index, profile);
  writeSavedProfiles(profiles);
  writeCurrentId(profile.id);
  return profiles;
}
