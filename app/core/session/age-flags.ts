import { isOldEnough, parseBirthDate } from '#shared/account/birth-date';
import type { AgeAnswer } from '#shared/api/accounts';
import { serviceNow } from '#shared/lib/now';

/** What the client knows about the player's age. A flag is undefined until the service has sent it. */
export interface AgeFlags {
  birthDateSet?: boolean | undefined;
  webcamEligible?: boolean | undefined;
}

/** Leaves out flags that the answer doesn't contain, so that it doesn't overwrite them. */
export function authFlagsFromMe({ birthDateSet, webcamEligible }: AgeAnswer): AgeFlags {
  return {
    ...(birthDateSet !== undefined && { birthDateSet }),
    ...(webcamEligible !== undefined && { webcamEligible }),
  };
}

export function ageFlagsFromBirthDate(text: unknown): AgeFlags {
  const birth = parseBirthDate(text);
  return birth ? { birthDateSet: true, webcamEligible: isOldEnough(birth, new Date(serviceNow())) } : {};
}

/** "prompt" asks for the date of birth, "panel" says that the player is too young. */
export function webcamGateState({ birthDateSet, webcamEligible }: AgeFlags): 'prompt' | 'panel' | 'open' {
  if (birthDateSet === false) return 'prompt';
  return webcamEligible === false ? 'panel' : 'open';
}
