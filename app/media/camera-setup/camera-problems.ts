import { isRecord, ownValue } from '#shared/lib/records';

export type CameraProblem = keyof typeof CAMERA_PROBLEMS;

/** Why there is no picture, and what to do about it. */
export const CAMERA_PROBLEMS = {
  none: 'No camera found. Plug one in, and it shows up here.',
  refused:
    'Quillmoor is not allowed to use the camera. Allow it in the privacy settings of your system, then try again.',
  busy: 'Another program is using this camera. Close it there, then try again.',
  missing: 'This camera is not connected. Plug it in, or pick another one.',
  broken: 'This camera does not start. Unplug it and plug it in again, or pick another one.',
} as const;

/** By the names of the errors that browsers report. */
const PROBLEMS: Readonly<Record<string, CameraProblem>> = {
  NotAllowedError: 'refused',
  NotReadableError: 'busy',
  AbortError: 'busy',
  NotFoundError: 'missing',
  OverconstrainedError: 'missing',
};

export function cameraProblem(error: unknown): CameraProblem {
  return ownValue(PROBLEMS, isRecord(error) && error.name) ?? 'broken';
}
