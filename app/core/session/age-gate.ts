import { isRecord, ownValue } from '#shared/lib/records';
import { useToastStore } from '../toasts/toast-store';
import type { AgeFlags } from './age-flags';

export interface AgeGateResult {
  kind: 'required' | 'restricted' | 'unavailable';
  message: string;
}

/** The error codes with which the service refuses webcam play because of the player's age. */
export const AGE_GATE_CODES = {
  AGE_REQUIRED: { kind: 'required', message: 'Add your date of birth to use Webcam Play.' },
  AGE_RESTRICTED: { kind: 'restricted', message: 'Webcam Play is for players 18 and older.' },
  GATE_UNAVAILABLE: {
    kind: 'unavailable',
    message: "We couldn't check your age right now. Try again in a moment.",
  },
} as const satisfies Record<string, AgeGateResult>;

/** The flags that each refusal implies. */
const LEARNED: Readonly<Record<AgeGateResult['kind'], AgeFlags | null>> = {
  required: { birthDateSet: false },
  restricted: { birthDateSet: true, webcamEligible: false },
  unavailable: null,
};

let mergeIntoSession: ((flags: AgeFlags) => void) | null = null;

export function setAgeGateStateSink(sink: (flags: AgeFlags) => void): void {
  mergeIntoSession = sink;
}

let heldPrompts = 0;

/** For a prompt that shows the player's state itself: no toast repeats it until the returned function is called. */
export function holdAgeGatePrompt(): () => void {
  heldPrompts += 1;
  return () => {
    heldPrompts -= 1;
  };
}

export function ageGateFromError(error: unknown): AgeGateResult | null {
  return (isRecord(error) && ownValue<AgeGateResult>(AGE_GATE_CODES, error.code)) || null;
}

/**
 * Handles a refusal because of the player's age: updates the session and shows a toast. Returns null for any other
 * error.
 */
export function handleAgeGateError(error: unknown): AgeGateResult | null {
  const result = ageGateFromError(error);
  if (!result) return null;
  const learned = LEARNED[result.kind];
  if (learned) mergeIntoSession?.(learned);

  const { push } = useToastStore.getState();
  if (result.kind === 'unavailable') push({ title: 'Try again', body: result.message });
  else if (heldPrompts === 0) push({ title: 'Webcam Play', body: result.message, tone: 'error' });
  return result;
}
