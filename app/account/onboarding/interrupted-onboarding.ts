import { storedJson } from '#modules/kit/device/stored-value';
import { flag, list, number, readOr, record, text } from '#shared/lib/reading';

const Interrupted = record({
  stepIndex: number,
  unverified: flag,
  selectedGames: list(text),
  selectedPackIds: list(text),
  shopOwnerOnly: flag,
  ownedHeroes: list(text),
  consentChecked: flag,
});

/**
 * The step and the choices of an onboarding in progress. They are saved to the account only later, and the page may be
 * reloaded before that.
 */
export const interruptedOnboarding = storedJson('player', 'qlmr.onboarding', (found) =>
  readOr(Interrupted, found, null),
);
