import { type ReactNode, useState } from 'react';
import { matchesQuery } from '#shared/lib/search';
import { SearchField } from '../../core/kit/fields/search-field';
import { PortraitNearby } from './portraits/portrait-nearby';
import './hero-picker.css';

/** Heroes whose portraits don't wait until the page is there: about the first row. */
const DRAWN_AT_ONCE = 10;

interface PickedHero {
  slug: string;
  name: string;
}

interface HeroPickerProps<H extends PickedHero> {
  /** Whom the hero is picked for. */
  label: string;
  heroes: readonly H[];
  /** For choices that stay beside the heroes. */
  chosen?: string | null;
  /** Somebody who can't be picked. */
  taken?: string | null;
  onPick: (slug: string) => void;
  /** What else narrows the heroes down. */
  filters?: ReactNode;
  /** Stands below a hero's name. */
  noteOf?: (hero: H) => ReactNode;
}

/** A hero by their portrait. */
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
