import { CAPTURE_LABELS, type CaptureLabel } from '#shared/evidence/capture-labels';
import { isUuid } from '#shared/lib/ids';
import { isOneOf } from '#shared/lib/records';

/** A game's id names its folder, so nothing else may pass for one. */
export function gameIdFrom(value: unknown): string {
  if (!isUuid(value)) throw new Error('Invalid gameId');
  return value;
}

export function labelFrom(value: unknown): CaptureLabel {
  if (!isOneOf(CAPTURE_LABELS, value)) throw new Error('Invalid label');
  return value;
}

export function flagFrom(name: string, value: unknown): boolean {
  if (typeof value !== 'boolean') throw new Error(`Invalid ${name}`);
  return value;
}
