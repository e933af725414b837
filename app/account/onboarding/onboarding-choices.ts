/** What the player settles on the way. */
export interface OnboardingChoices {
  /** The games of the selected packs. */
  selectedGames: readonly string[];
  selectedPackIds: readonly string[];
  shopOwnerOnly: boolean;
  /** Slugs. */
  ownedHeroes: ReadonlySet<string>;
  consentChecked: boolean;
}

export const NO_CHOICES: OnboardingChoices = {
  selectedGames: [],
  selectedPackIds: [],
  shopOwnerOnly: false,
  ownedHeroes: new Set(),
  consentChecked: false,
};
