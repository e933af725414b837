/*
 * Lets the player mark the Dice Throne characters they own, with one HeroSetPicker for each set in
 * HERO_SET_ORDER. The pickers share the same owned set and the same onChange, so each reports the
 * full selection and not just its own part.
 */
import { groupBy } from '#shared/lib/lists';
import { countText } from '#shared/lib/texts';
import { ALL_HEROES, HERO_SET_ORDER } from '../../../content/heroes/hero-list';
import { OnboardingStepHeader } from '../steps/onboarding-step-header';
import { HeroSetPicker } from './hero-set-picker';

interface OwnedCharactersPickerProps {
  /** Slugs of heroes. */
  owned: ReadonlySet<string>;
  onChange: (owned: ReadonlySet<string>) => void;
}

/**
 * Grouped once when the module is loaded. A set without heroes in ALL_HEROES gets no group, hence
 * the fallback to an empty list below.
 */
const HEROES_BY_SET = groupBy(ALL_HEROES, ({ set }) => set);

export function OwnedCharactersPicker({ owned, onChange }: OwnedCharactersPickerProps) {
  return (
    <>
      <OnboardingStepHeader title="Characters Owned">
        Select the Dice Throne characters you own. You can change this later in your profile.
      </OnboardingStepHeader>
      {HERO_SET_ORDER.map((set) => (
        <HeroSetPicker
          key={set}
          set={set}
          heroes={HEROES_BY_SET.get(set) ?? []}
          owned={owned}
          onChange={onChange}
        />
      ))}
      <p className="qlmr-step__foot" role="status">
        {owned.size > 0 && `${countText(owned.size, 'character')} selected`}
      </p>
    </>
  );
}
