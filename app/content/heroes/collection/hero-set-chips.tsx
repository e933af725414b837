/*
 * Shows a chip per hero set with the number of its heroes, plus one for all, and filters the
 * roster to match. The parent keeps the chosen set and passes it to both the chips and the filter.
 * Both treat a set that the roster lacks as no choice, so the pressed chip fits the heroes shown.
 */
import { groupBy } from '#shared/lib/lists';
import { ownValue } from '#shared/lib/records';
import { FilterChip } from '../filter-chip';
import { HERO_SET_COLORS } from '../hero-list';
import type { CollectibleHero } from './collectible-heroes';

interface HeroSetChipsProps {
  roster: readonly CollectibleHero[];
  /** Null for all sets. */
  chosen: string | null;
  onChoose: (set: string | null) => void;
}

/** Filters the heroes by set. */
export function HeroSetChips({ roster, chosen, onChoose }: HeroSetChipsProps) {
  const bySet = groupBy(roster, ({ set }) => set);
  const shown = chosen !== null && bySet.has(chosen) ? chosen : null;
  return (
    <div className="qlmr-chips">
      <FilterChip isPressed={shown === null} onClick={() => onChoose(null)}>
        All ({roster.length})
      </FilterChip>
      {Array.from(bySet, ([set, heroes]) => (
        <FilterChip
          key={set}
          tone={ownValue(HERO_SET_COLORS, set)}
          isPressed={shown === set}
          onClick={() => onChoose(set)}
        >
          {set} ({heroes.length})
        </FilterChip>
      ))}
    </div>
  );
}

/** The heroes of the set, or all heroes if it is null or no longer exists. */
export function heroesOfSet(
  roster: readonly CollectibleHero[],
  set: string | null,
): readonly CollectibleHero[] {
  // Null equals no hero's set, so it gives an empty list and falls back to the whole roster, just
  // like an unknown set.
  const ofSet = roster.filter((hero) => hero.set === set);
  return ofSet.length > 0 ? ofSet : roster;
}
