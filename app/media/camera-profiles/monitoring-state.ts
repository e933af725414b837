import type { CameraSlot, MonitoringProfile, TableZone } from '#shared/camera/camera-profile';
import type { ZoneType } from '#shared/camera/zone-types';

/** The result of the latest image detection in a zone. */
export interface ZoneDetectionResult {
  type: ZoneType;
  [detail: string]: unknown;
}

export interface MonitoringState {
  profile: MonitoringProfile;
  savedProfiles: readonly MonitoringProfile[];
  /** The board camera that is being edited on the setup page. */
  activeCameraSlotId: string | null;
  activeZoneId: string | null;
  availableCameras: readonly MediaDeviceInfo[];
  availableMicrophones: readonly MediaDeviceInfo[];
  availableAudioOutputs: readonly MediaDeviceInfo[];
  /** Whether the player's face cam is on during matches. */
  faceCamEnabled: boolean;
  /** Whether the selected zone shows its resize handles. */
  isCalibrating: boolean;
  isMonitoring: boolean;
  latestResults: ReadonlyMap<ZoneType, ZoneDetectionResult>;
}

/** The store access that is passed to the functions which create its actions. */
export interface MonitoringAccess {
  get(): MonitoringState;
  set(changes: Partial<MonitoringState>): void;
  /** Makes the profile the current one and saves it. */
  keep(profile: MonitoringProfile, changes?: Partial<MonitoringState>): void;
  /** Changes the current profile and saves it. */
  edit(changes: Partial<MonitoringProfile>): void;
}

export function changeSlot(
  profile: MonitoringProfile,
  slotId: string,
  change: (slot: CameraSlot) => Partial<CameraSlot>,
): MonitoringProfile {
  const cameras = profile.cameras.map((slot) => (slot.id === slotId ? { ...slot, ...change(slot) } : slot));
  return { ...profile, cameras };
}

export function changeZone(
  zones: readonly TableZone[],
  zoneId: string,
  change: (zone: TableZone) => Partial<TableZone>,
): TableZone[] {
  return zones.map((zone) => (zone.id === zoneId ? { ...zone, ...change(zone) } : zone));
}
