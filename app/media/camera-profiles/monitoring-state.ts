import type { CameraSlot, MonitoringProfile, TableZone } from '#shared/camera/camera-profile';
import type { ZoneType } from '#shared/camera/zone-types';

/** What a detection saw in a zone. */
export interface ZoneDetectionResult {
  type: ZoneType;
  [detail: string]: unknown;
}

export interface MonitoringState {
  profile: MonitoringProfile;
  savedProfiles: readonly MonitoringProfile[];
  /** The board camera that is being set up. */
  activeCameraSlotId: string | null;
  activeZoneId: string | null;
  availableCameras: readonly MediaDeviceInfo[];
  availableMicrophones: readonly MediaDeviceInfo[];
  availableAudioOutputs: readonly MediaDeviceInfo[];
  /** The player's switch during a match. */
  faceCamEnabled: boolean;
  /** Zones show their handles. */
  isCalibrating: boolean;
  isMonitoring: boolean;
  latestResults: ReadonlyMap<ZoneType, ZoneDetectionResult>;
}

/** What the store's actions work with. */
export interface MonitoringAccess {
  get(): MonitoringState;
  set(changes: Partial<MonitoringState>): void;
  /** Makes the profile the current one, and writes it. */
  keep(profile: MonitoringProfile, changes?: Partial<MonitoringState>): void;
  /** Changes the current profile, and writes it. */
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
