/*
 * Reads which image controls a camera track offers and applies chosen values to it. Reading turns
 * untyped capabilities and settings into checked ranges. Both directions need a live track;
 * otherwise they answer with null ranges or false instead of throwing.
 */
import { finiteOrNull, numberOr } from '#shared/lib/numbers';
import { isRecord, type UnknownRecord } from '#shared/lib/records';

const IMAGE_CONTROLS = ['brightness', 'contrast'] as const;
export type ImageControl = (typeof IMAGE_CONTROLS)[number];

export interface ImageControlRange {
  min: number;
  max: number;
  step: number;
  current: number;
}

export type ImageControlRanges = Record<ImageControl, ImageControlRange | null>;

/** The range of each image control; null for those that the camera doesn't support. */
export function readImageControls(track: MediaStreamTrack | undefined): ImageControlRanges {
  const { capabilities, settings } = describe(track);
  const range = (control: ImageControl) => rangeOf(capabilities[control], settings[control]);
  return { brightness: range('brightness'), contrast: range('contrast') };
}

// TypeScript's DOM types don't contain `brightness` and `contrast`.
function describe(track: MediaStreamTrack | undefined): Record<'capabilities' | 'settings', UnknownRecord> {
  // A browser may lack these methods or throw from them. Either way the result is empty records,
  // as for a camera without controls.
  try {
    if (track?.readyState === 'live')
      return { capabilities: { ...track.getCapabilities() }, settings: { ...track.getSettings() } };
  } catch {}
  return { capabilities: {}, settings: {} };
}

function rangeOf(capability: unknown, setting: unknown): ImageControlRange | null {
  if (!isRecord(capability)) return null;
  const min = finiteOrNull(capability.min);
  const max = finiteOrNull(capability.max);
  // A range needs two different ends: 5 to 5 leaves nothing to choose.
  if (min === null || max === null || max <= min) return null;
  const step = numberOr(capability.step, 0);
  // A missing or non-positive step becomes 1. Without a setting, the middle is assumed: -64 to 64
  // gives 0.
  return { min, max, step: step > 0 ? step : 1, current: numberOr(setting, Math.round((min + max) / 2)) };
}

/** Returns whether the camera accepted the values. Controls that are null stay as the camera has set them. */
export async function applyCameraImageControls(
  track: MediaStreamTrack | undefined,
  values: Partial<Record<ImageControl, number | null>>,
): Promise<boolean> {
  if (track?.readyState !== 'live' || !track.applyConstraints) return false;
  // Brightness 7 with contrast null gives `[{ brightness: 7 }]`.
  const advanced = IMAGE_CONTROLS.flatMap((control) =>
    typeof values[control] === 'number' ? [{ [control]: values[control] }] : [],
  );
  // Nothing chosen counts as accepted, without a call to the camera.
  if (advanced.length === 0) return true;
  try {
    await track.applyConstraints({ advanced });
    return true;
  } catch {
    return false;
  }
}
