/*
 * Renders the search field, the sort menu and the chips for sets and archetypes, all controlled by
 * one `HeroFilter`. Nothing is stored here: each control copies `value`, replaces a single field
 * and passes the complete filter to `onChange`. The parent then filters the heroes and sends back
 * the new filter and the number of matches.
 */
import type { HeroFilter } from '#shared/codex/hero-filter';
import { HERO_SET_ACCENTS, type HeroArchetype, type HeroSet } from '#shared/codex/hero-traits';
import { toggleInList } from '#shared/lib/lists';
import { countText } from '#shared/lib/texts';
import { SearchField } from '../../../core/kit/fields/search-field';
import { LineIcon } from '../../../core/kit/icons/line-icon';
import { FilterChip } from '../../heroes/filter-chip';
import { ARCHETYPE_ICON_PATHS, DEFAULT_HERO_FILTER, HERO_SORT_OPTIONS } from './hero-filters';
import './hero-filter-bar.css';

interface HeroFilterBarProps {
  sets: readonly HeroSet[];
  archetypes: readonly HeroArchetype[];
  value: HeroFilter;
  /**
   * Receives a complete filter to store, not a partial change to merge.
   */
  onChange: (filter: HeroFilter) => void;
  /** The number of heroes that match the filter. */
  count: number;
}

export function HeroFilterBar({ sets, archetypes, value, onChange, count }: HeroFilterBarProps) {
  // The sort order doesn't count, because it hides no heroes. Changing only the sort therefore
  // doesn't bring up the clear button, and clearing keeps the chosen sort. A query of a single
  // space does count, since the text isn't trimmed here.
  const isNarrowed = value.sets.size > 0 || value.archetypes.size > 0 || value.query !== '';
  return (
    <div className="qlmr-hero-filter">
      <div className="qlmr-hero-filter__row">
        <SearchField
          className="qlmr-hero-filter__search"
          label="Search heroes"
          placeholder="Search heroes..."
          value={value.query}
          onChange={(query) => onChange({ ...value, query })}
        />
        <select
          aria-label="Sort heroes"
          value={value.sort}
          onChange={({ target }) => {
            // The value of a select element is typed as a plain string. Looking it up gives back
            // an option with the exact sort type, without a cast, and a value that isn't in the
            // list is ignored.
            const option = HERO_SORT_OPTIONS.find((candidate) => candidate.value === target.value);
            if (option) onChange({ ...value, sort: option.value });
          }}
        >
          {HERO_SORT_OPTIONS.map(({ value: sort, label }) => (
            <option key={sort} value={sort}>
              Sort: {label}
            </option>
          ))}
        </select>
        <span className="qlmr-hero-filter__count" role="status">
          {countText(count, 'hero', 'heroes')}
        </span>
        {isNarrowed && (
          <button
            type="button"
            className="qlmr-btn qlmr-btn--ghost"
            onClick={() => onChange({ ...DEFAULT_HERO_FILTER, sort: value.sort })}
          >
            Clear filters
          </button>
        )}
      </div>
      <fieldset className="qlmr-chips qlmr-low-line">
        <legend>Sets</legend>
        {sets.map((set) => (
          <FilterChip
            key={set}
            tone={HERO_SET_ACCENTS[set]}
            isPressed={value.sets.has(set)}
            onClick={() => onChange({ ...value, sets: toggled(value.sets, set) })}
          >
            {set}
          </FilterChip>
        ))}
      </fieldset>
      <fieldset className="qlmr-chips qlmr-low-line">
        <legend>Archetype</legend>
        {archetypes.map((archetype) => (
          <FilterChip
            key={archetype}
            title={archetype}
            isPressed={value.archetypes.has(archetype)}
            onClick={() => onChange({ ...value, archetypes: toggled(value.archetypes, archetype) })}
          >
            <LineIcon>
              <path d={ARCHETYPE_ICON_PATHS[archetype]} />
            </LineIcon>
            {archetype}
          </FilterChip>
        ))}
      </fieldset>
    </div>
  );
}

/**
 * Returns a new set and leaves the given one unchanged: toggling B in {A, B} gives {A}. This
 * matters because the sets of `DEFAULT_HERO_FILTER` are shared by everything that resets to it,
 * and because a changed filter must be a new object for React to render it and for the memoised
 * hero list to be computed again.
 */
function toggled<T>(values: ReadonlySet<T>, value: T): ReadonlySet<T> {
  return new Set(toggleInList([...values], value));
}
