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

/** How far the player has come who has chosen something, since the page may be loaded anew before it is saved. */
export const interruptedOnboarding = storedJson('player', 'qlmr.onboarding', (found) =>
  readOr(Interrupted, found, null),
);
