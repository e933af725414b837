/*
 * Shows the heroes drawn by `useRandomHeroes` and lets the player choose one or draw again. Before
 * the offer appears, three conditions are checked in order: the profile is loaded, the collection
 * is large enough, and heroes have been drawn. The draw and the choice live in the `heroes` prop,
 * so this component only displays them and passes on clicks.
 */
import { RANDOM_DRAFT_MIN_HEROES, RANDOM_DRAFT_OFFER } from '#shared/lobby/draft-modes';
import { LoadingLine } from '../../../core/kit/notices/loading-line';
import { useProfileStore } from '../../../core/profile/profile-store';
import { savedHeroes } from '../../roster/heroes';
import { ChoicePanel } from './choice-panel';
import { HeroChoice } from './hero-choice';
import type { RandomHeroes } from './use-random-heroes';

interface RandomHeroChoicesProps {
  heroes: RandomHeroes;
  isProfileLoaded: boolean;
}

/** Random heroes, one of which the player chooses. */
export function RandomHeroChoices({ heroes, isProfileLoaded }: RandomHeroChoicesProps) {
  const owned = useProfileStore(savedHeroes).length;
  const { choices, chosen, choose, reroll } = heroes;
  // Comes before the count, so that a collection still loading is not reported as too small.
  if (!isProfileLoaded) return <LoadingLine>Loading your collection...</LoadingLine>;
  // `useRandomHeroes` draws nothing below the same minimum. Without this branch, such a player
  // would see the loading line below for good.
  if (owned < RANDOM_DRAFT_MIN_HEROES) {
    return (
      <div className="qlmr-lobby-choice__block" role="alert">
        <strong>Not Enough Heroes</strong>
        <p>
          Random mode requires at least {RANDOM_DRAFT_MIN_HEROES} heroes in your collection. You currently
          have {owned}. Add more heroes from your Profile page.
        </p>
      </div>
    );
  }
  // There can be enough saved heroes but no choices yet, for example until the roster is loaded.
  if (choices.length === 0) return <LoadingLine>Generating random choices...</LoadingLine>;
  // Undefined until a hero is chosen, and again after a reroll, which resets `chosen` to null. The
  // result is an element of `choices`, so comparing by identity below is enough to mark it.
  const hero = choices.find(({ slug }) => slug === chosen);
  return (
    <ChoicePanel
      title="Choose Your Hero"
      subtitle={`Pick one of the ${RANDOM_DRAFT_OFFER} random heroes from your collection.`}
      action={
        <button
          type="button"
          className="qlmr-btn qlmr-btn--sm"
          title="Get new random choices"
          onClick={() => reroll()}
        >
          Reroll
        </button>
      }
    >
      <div className="qlmr-hero-choices qlmr-hero-choices--offer">
        {choices.map((choice) => (
          <HeroChoice key={choice.slug} hero={choice} isChosen={choice === hero} onChoose={choose}>
            <span className="qlmr-badge">{choice.set}</span>
            {choice.archetype && <span className="qlmr-badge">{choice.archetype}</span>}
          </HeroChoice>
        ))}
      </div>
      <p className="qlmr-hero-choices__choice">
        {hero ? `Selected: ${hero.name}` : `Pick one of the ${RANDOM_DRAFT_OFFER} heroes above to ready up`}
      </p>
    </ChoicePanel>
  );
}
