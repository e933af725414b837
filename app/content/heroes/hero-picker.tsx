import { type ReactNode, useState } from 'react';
import { matchesQuery } from '#shared/lib/search';
import { SearchField } from '../../core/kit/fields/search-field';
import { PortraitNearby } from './portraits/portrait-nearby';
import './hero-picker.css';

/** The number of portraits that are loaded immediately: about the first row. */
const DRAWN_AT_ONCE = 10;

interface PickedHero {
  slug: string;
  name: string;
}

interface HeroPickerProps<H extends PickedHero> {
  /** The accessible name of the list. */
  label: string;
  heroes: readonly H[];
  /** The slug of the selected hero, if the list stays open after a choice. */
  chosen?: string | null;
  /** The slug of a hero who can't be picked. */
  taken?: string | null;
  onPick: (slug: string) => void;
  /** Additional filters. */
  filters?: ReactNode;
  /** Shown below the hero's name. */
  noteOf?: (hero: H) => ReactNode;
}

/** Lets the user choose a hero by portrait. */
export function HeroPicker<H extends PickedHero>({
  label,
  heroes,
  chosen,
  taken,
  onPick,
  filters,
  noteOf,
}: HeroPickerProps<H>) {
  const [query, setQuery] = useState('');
  const found = heroes.filter(({ name }) => matchesQuery(name, query));
  return (
    <div className="qlmr-hero-picker">
      <SearchField
        label={`Search characters for ${label}`}
        placeholder="Search characters..."
        value={query}
        onChange={setQuery}
      />
      {filters}
      <div className="qlmr-hero-picker__heroes">
        {found.map((hero, index) => {
          const { slug, name } = hero;
          return (
            <button
              key={slug}
              type="button"
              className="qlmr-hero-picker__hero"
              aria-pressed={chosen === undefined ? undefined : slug === chosen}
              disabled={slug === taken}
              onClick={() => onPick(slug)}
            >
              <PortraitNearby {...{ slug, name }} isWanted={index < DRAWN_AT_ONCE} />
              <span aria-hidden="true">{name}</span>
              {noteOf?.(hero)}
            </button>
          );
        })}
        {heroes.length > 0 && found.length === 0 && <p>No characters match your search.</p>}
      </div>
    </div>
  );
}
