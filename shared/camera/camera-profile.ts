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

/** Others may know more of a setup than we do: what they have stored of it stays. */
export const TableZone = openRecord({
  id: ownId,
  /** A `ZoneType`, or what a newer client adds to them. */
  type: filledText,
  label: text,
  /** For a polygon its bounds, from when it has been closed. */
  rect,
  shape: optional(
    either(
      record({ type: oneOf(['polygon']), points: list(point) }),
      record({ type: oneOf(['rect']), rect }),
    ),
  ),
  enabled: withDefault(flag, true),
  confidence: number,
  /** How far around it things still count as lying in it. */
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
  /** In the device's own range; null leaves the device's own setting. */
  brightness: orNull(number),
  contrast: orNull(number),
});
export type CameraQuality = Read<typeof CameraQuality>;

/** For players who want nobody to hear them. Whoever has never chosen a microphone speaks into the system's own. */
export const NO_MICROPHONE = 'none';

/** One way to play: which camera shows what, and how players are heard. */
export const MonitoringProfile = openRecord({
  id: ownId,
  name: withDefault(text, 'Default'),
  cameras: list(CameraSlot),
  /** Empty for the system's default, `NO_MICROPHONE` for silence. */
  microphoneDeviceId: text,
  /** Empty for the system's default. */
  audioOutputDeviceId: text,
  cameraQuality: CameraQuality,
  diceStabilityMs: withDefault(number, 1000),
  confidenceThreshold: withDefault(number, 0.85),
  processingFps: withDefault(number, 10),
  /** The hero whose dice are expected. */
  diceCharacterId: text,
  diceTestAllCharacters: flag,
  characterDetection: openRecord({
    mode: withDefault(text, 'auto-dice'),
    fromCollection: withDefault(flag, true),
  }),
  /** With `zones` all that profiles held when they had one camera. It stands in `cameras` since. */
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

/** A stored profile as it is written today, or null for what is none. */
export function migrateMonitoringProfile(stored: unknown): MonitoringProfile | null {
  const { success, output: profile } = read(MonitoringProfile, stored);
  if (!success) return null;
  const slots = camerasOf(profile).map((slot) => ({ ...slot, zones: slot.zones.map(withShape) }));
  const faceCam = slots.find(isFaceCamSlot);
  const cameras = slots.filter((slot) => slot === faceCam || !isFaceCamSlot(slot));
  if (boardCameraSlots(cameras).length === 0) cameras.unshift(newCameraSlot());
  return { ...profile, cameras, zones: profile.zones.map(withShape) };
}

/** A single camera of old takes its zones along. */
function camerasOf({ cameras, cameraDeviceId: deviceId, zones }: MonitoringProfile): CameraSlot[] {
  if (!deviceId || zones.length === 0 || cameras.length > 0) return cameras;
  return [{ ...newCameraSlot(), label: 'Board Camera', deviceId, zones }];
}

function withShape(zone: TableZone): TableZone {
  return zone.shape ? zone : { ...zone, shape: { type: 'rect', rect: zone.rect } };
}

/** Whether opponents will see the board. */
export function showsBoard({ cameras }: MonitoringProfile): boolean {
  return cameras.some(({ purpose, deviceId }) => purpose === 'board' && deviceId !== '');
}

/** Whether a camera can read the dice. */
export function showsDice({ cameras, cameraDeviceId: deviceId, zones }: MonitoringProfile): boolean {
  const boards = boardCameraSlots(cameras);
  return (boards.length > 0 ? boards : [{ deviceId, zones }]).some(
    (board) => board.deviceId !== '' && board.zones.some(isDiceZone),
  );
}

const isDiceZone = ({ type, enabled }: TableZone) => type === ZoneType.DICE && enabled;
