import { CAPTURE_LABELS, type CaptureLabel } from '#shared/evidence/capture-labels';
import { isUuid } from '#shared/lib/ids';
import { isOneOf } from '#shared/lib/records';

/** Only UUIDs are accepted, because the game id becomes the name of a folder. */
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
