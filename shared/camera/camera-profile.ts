import { parse } from 'valibot';
import { newShortId } from '#shared/lib/ids';
import {
  either,
  filledText,
  flag,
  id,
  list,
  number,
  oneOf,
  openRecord,
  optional,
  orNull,
  type Read,
  read,
  record,
  text,
  withDefault,
} from '#shared/lib/reading';
import { CAMERA_RESOLUTION_KEYS } from './camera-resolutions';
import type { Rect } from './geometry';
import { ZONE_OVERLAP_TOLERANCE, ZoneType } from './zone-types';

const ownId = withDefault(id, newShortId);
const point = record({ x: number, y: number });
const rect = record({ ...point.fields, width: number, height: number });

/** An open record, because newer clients may store further fields, which must not get lost. */
export const TableZone = openRecord({
  id: ownId,
  /** A `ZoneType`, or a type that a newer client has added. */
  type: filledText,
  label: text,
  /** For a polygon, its bounding box. Set once the polygon is closed. */
  rect,
  shape: optional(
    either(
      record({ type: oneOf(['polygon']), points: list(point) }),
      record({ type: oneOf(['rect']), rect }),
    ),
  ),
  enabled: withDefault(flag, true),
  confidence: number,
  /** Margin around the zone within which objects still count as inside it. */
  overlapTolerance: withDefault(number, ZONE_OVERLAP_TOLERANCE),
});
export type TableZone = Read<typeof TableZone>;

/** "portrait" is the face cam. The others are board cameras. */
const CAMERA_PURPOSES = ['board', 'portrait', 'dice'] as const;
export type CameraPurpose = (typeof CAMERA_PURPOSES)[number];

export const CameraSlot = openRecord({
  id: ownId,
  label: withDefault(text, 'Camera'),
  deviceId: text,
  purpose: oneOf(CAMERA_PURPOSES, 'board'),
  zones: list(TableZone),
  mirrored: optional(flag),
  flippedVertical: optional(flag),
});
export type CameraSlot = Read<typeof CameraSlot>;

export const CameraQuality = openRecord({
  resolution: oneOf(CAMERA_RESOLUTION_KEYS, '720p'),
  frameRate: withDefault(number, 24),
  /** In the range of the device. Null keeps the device's own setting. */
  brightness: orNull(number),
  contrast: orNull(number),
});
export type CameraQuality = Read<typeof CameraQuality>;

/** Stored if the player has chosen to be silent. An empty id means the system's default microphone. */
export const NO_MICROPHONE = 'none';

/** A named set of camera and audio settings. */
export const MonitoringProfile = openRecord({
  id: ownId,
  name: withDefault(text, 'Default'),
  cameras: list(CameraSlot),
  /** "" for the system's default, `NO_MICROPHONE` for silence. */
  microphoneDeviceId: text,
  /** "" for the system's default. */
  audioOutputDeviceId: text,
  cameraQuality: CameraQuality,
  diceStabilityMs: withDefault(number, 1000),
  confidenceThreshold: withDefault(number, 0.85),
  processingFps: withDefault(number, 10),
  /** The hero whose dice are recognised. */
  diceCharacterId: text,
  diceTestAllCharacters: flag,
  characterDetection: openRecord({
    mode: withDefault(text, 'auto-dice'),
    fromCollection: withDefault(flag, true),
  }),
  /** `cameraDeviceId` and `zones` are from older profiles, which had a single camera. Newer ones use `cameras`. */
  cameraDeviceId: text,
  zones: list(TableZone),
});
export type MonitoringProfile = Read<typeof MonitoringProfile>;

export function newMonitoringProfile(name?: string): MonitoringProfile {
  return parse(MonitoringProfile, { name });
}

export function newCameraSlot(): CameraSlot {
  return parse(CameraSlot, {});
}

export function newTableZone(type: ZoneType, label: string, rect: Rect): TableZone {
  return parse(TableZone, { type, label, rect });
}

const SLOT_LABELS: Readonly<Record<CameraPurpose, string>> = {
  board: 'Board / Dice',
  portrait: 'Face cam (shown to opponents instead of your avatar)',
  dice: 'Dice',
};

export function cameraSlotLabel(purpose: CameraPurpose): string {
  return SLOT_LABELS[purpose];
}

export function isFaceCamSlot({ purpose }: CameraSlot): boolean {
  return purpose === 'portrait';
}

export function boardCameraSlots(slots: readonly CameraSlot[]): CameraSlot[] {
  return slots.filter((slot) => !isFaceCamSlot(slot));
}

/** Converts a stored profile to the current format. Returns null if it is invalid. */
export function migrateMonitoringProfile(stored: unknown): MonitoringProfile | null {
  const { success, output: profile } = read(MonitoringProfile, stored);
  if (!success) return null;
  const slots = camerasOf(profile).map((slot) => ({ ...slot, zones: slot.zones.map(withShape) }));
  const faceCam = slots.find(isFaceCamSlot);
  const cameras = slots.filter((slot) => slot === faceCam || !isFaceCamSlot(slot));
  if (boardCameraSlots(cameras).length === 0) cameras.unshift(newCameraSlot());
  return { ...profile, cameras, zones: profile.zones.map(withShape) };
}

/** Converts the single camera of an older profile, with its zones. */
function camerasOf({ cameras, cameraDeviceId: deviceId, zones }: MonitoringProfile): CameraSlot[] {
  if (!deviceId || zones.length === 0 || cameras.length > 0) return cameras;
  return [{ ...newCameraSlot(), label: 'Board Camera', deviceId, zones }];
}

function withShape(zone: TableZone): TableZone {
  return zone.shape ? zone : { ...zone, shape: { type: 'rect', rect: zone.rect } };
}

/** Whether opponents can see the board. */
export function showsBoard({ cameras }: MonitoringProfile): boolean {
  return cameras.some(({ purpose, deviceId }) => purpose === 'board' && deviceId !== '');
}

/** Whether a camera has a zone for dice. */
export function showsDice({ cameras, cameraDeviceId: deviceId, zones }: MonitoringProfile): boolean {
  const boards = boardCameraSlots(cameras);
  return (boards.length > 0 ? boards : [{ deviceId, zones }]).some(
    (board) => board.deviceId !== '' && board.zones.some(isDiceZone),
  );
}

const isDiceZone = ({ type, enabled }: TableZone) => type === ZoneType.DICE && enabled;
