/*
 * Checks which state of webcam play follows from the age flags: unknown flags and an impossible
 * date such as 30 February leave it open.
 */
import { expect, test } from 'vitest';
import { ageFlagsFromBirthDate, webcamGateState } from './age-flags';

test.each([
  [{}, 'open'],
  [{ birthDateSet: false, webcamEligible: false }, 'prompt'],
  [ageFlagsFromBirthDate('2020-01-01'), 'panel'],
  [ageFlagsFromBirthDate('1980-01-01'), 'open'],
  [ageFlagsFromBirthDate('1980-02-30'), 'open'],
])('for %j, the state of webcam play is %j', (flags, state) => {
  expect(webcamGateState(flags)).toBe(state);
});
