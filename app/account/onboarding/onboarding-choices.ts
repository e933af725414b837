/** The player's choices in all steps. */
export interface OnboardingChoices {
  /** The games to which the selected packs belong. */
  selectedGames: readonly string[];
  selectedPackIds: readonly string[];
  shopOwnerOnly: boolean;
  /** Slugs of heroes. */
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
