/*
 * Shows the heroes of one set as toggle buttons, below a header button that selects or clears the
 * whole set. The component keeps no state: it derives what is pressed from the owned heroes and
 * answers a click by handing a complete new set to onChange. The parent has to pass that set back
 * before the click becomes visible.
 */
import type { HeroSet } from '#shared/codex/hero-traits';
import { differenceLists } from '#shared/lib/lists';
import { HERO_SET_COLORS, type HeroListEntry } from '../../../content/heroes/hero-list';
import { styleVariables } from '../../../core/kit/style-variables';
import './hero-set-picker.css';

interface HeroSetPickerProps {
  set: HeroSet;
  heroes: readonly HeroListEntry[];
  /** Slugs of the owned heroes of all sets, not only of this one. */
  owned: ReadonlySet<string>;
  onChange: (owned: ReadonlySet<string>) => void;
}

/**
 * The keys are values of aria-pressed, so one string gives both the state of the header and its
 * mark.
 */
const MARKS = { true: '✓', mixed: '–', false: '' } as const;

export function HeroSetPicker({ set, heroes, owned, onChange }: HeroSetPickerProps) {
  const slugs = heroes.map(({ slug }) => slug);
  const ownedHere = slugs.filter((slug) => owned.has(slug));
  const isComplete = ownedHere.length === slugs.length;
  // With two heroes in the set, owning 0, 1 or 2 gives "false", "mixed" or "true". A click on a
  // mixed header completes the set; only a complete one is cleared.
  const pressed = isComplete ? 'true' : ownedHere.length > 0 ? 'mixed' : 'false';

  // Both functions start from all owned heroes, so those of other sets are kept. They build a new
  // Set, because React would ignore a state update with the same object.
  const add = (added: readonly string[]) => onChange(new Set([...owned, ...added]));
  const remove = (removed: readonly string[]) => onChange(new Set(differenceLists([...owned], removed)));

  return (
    <section className="qlmr-heroes" style={styleVariables({ '--set': HERO_SET_COLORS[set] })}>
      <button
        type="button"
        className="qlmr-heroes__set"
        aria-pressed={pressed}
        onClick={() => (isComplete ? remove(slugs) : add(slugs))}
      >
        <span className="qlmr-heroes__mark" aria-hidden="true">
          {MARKS[pressed]}
        </span>
        <span className="qlmr-heroes__name">{set}</span>
        <span className="qlmr-heroes__count">
          ({ownedHere.length}/{slugs.length})
        </span>
      </button>
      <div className="qlmr-heroes__grid">
        {heroes.map(({ slug, name }) => {
          const isOwned = owned.has(slug);
          return (
            <button
              key={slug}
              type="button"
              className="qlmr-heroes__hero"
              title={name}
              aria-pressed={isOwned}
              onClick={() => (isOwned ? remove([slug]) : add([slug]))}
            >
              {name}
            </button>
          );
        })}
      </div>
    </section>
  );
}
