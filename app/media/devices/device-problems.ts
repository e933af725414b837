import { isRecord, ownValue } from '#shared/lib/records';

/** Why a device can't be used: no permission, used by another program, not connected, or any other reason. */
export type DeviceProblem = 'refused' | 'busy' | 'missing' | 'broken';

/** Messages for the player. */
const problemsOf = (device: string): Readonly<Record<DeviceProblem, string>> => ({
  refused: `Quillmoor is not allowed to use the ${device}. Allow it in the privacy settings of your system.`,
  busy: `Another program is using this ${device}. Close it there, and it starts here.`,
  missing: `This ${device} is not connected. Plug it in, or pick another one.`,
  broken: `This ${device} does not start. Unplug it and plug it in again, or pick another one.`,
});

export const CAMERA_PROBLEMS = problemsOf('camera');
export const MICROPHONE_PROBLEMS = problemsOf('microphone');

export const NO_CAMERA = 'No camera found. Plug one in, and it shows up here.';

/** `DOMException` name → problem. */
const PROBLEMS: Readonly<Record<string, DeviceProblem>> = {
  NotAllowedError: 'refused',
  NotReadableError: 'busy',
  AbortError: 'busy',
  NotFoundError: 'missing',
  OverconstrainedError: 'missing',
};

export function deviceProblem(error: unknown): DeviceProblem {
  return ownValue(PROBLEMS, isRecord(error) && error.name) ?? 'broken';
}
