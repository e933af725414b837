/*
 * Lets one hero be picked for the whole lobby. Players who may edit get a searchable grid, the
 * others a waiting text, and both see the current choice below it. The choice belongs to the
 * parent: a click in the grid goes up through `onChange`, and the new hero shows once it comes
 * back as `characterSlug`. The search text and the set filter are local to the grid.
 */
import { useState } from 'react';
import { matchesQuery } from '#shared/lib/search';
import { useHeroContentStore } from '../../../content/heroes/hero-content-store';
import { SearchField } from '../../../core/kit/fields/search-field';
import { AddOwnedHeroes } from '../../roster/add-owned-heroes';
import { useHeroList } from '../../roster/heroes';
import { ChoicePanel } from './choice-panel';
import { HeroChoice } from './hero-choice';

interface HeroPickerProps {
  /** The hero that all players in the lobby play. */
  characterSlug: string | undefined;
  canEdit: boolean;
  onChange: (slug: string) => void;
}

export function HeroPicker({ characterSlug, canEdit, onChange }: HeroPickerProps) {
  // Undefined without a slug or if the list lacks the hero; the "Selected" line is then left out.
  const chosen = useHeroList().find(({ slug }) => slug === characterSlug);
  // The health is read from the content store's roster, separately from the pickable hero, so it
  // can be missing while the name is already shown.
  const startingHealth = useHeroContentStore(
    ({ roster }) => roster.find(({ slug }) => slug === characterSlug)?.startingHealth,
  );
  // `Boolean` around the health matters: with a health of 0, a bare `&&` would render the text
  // "0".
  return (
    <ChoicePanel
      title="Select a Hero"
      subtitle="Choose a Dice Throne hero to play."
      action={<AddOwnedHeroes />}
    >
      {canEdit ? (
        <HeroGrid chosen={characterSlug} onChoose={onChange} />
      ) : (
        <p>Host is selecting characters…</p>
      )}
      {chosen && (
        <p className="qlmr-hero-choices__choice">
          Selected: {chosen.name} <span className="qlmr-badge">{chosen.set}</span>
          {chosen.archetype && <span className="qlmr-badge">{chosen.archetype}</span>}
          {Boolean(startingHealth) && <span className="qlmr-badge qlmr-badge--red">{startingHealth} HP</span>}
        </p>
      )}
    </ChoicePanel>
  );
}

/**
 * Mounted only while the player can edit, so losing that right also discards the search and the
 * set filter.
 */
function HeroGrid({ chosen, onChoose }: { chosen: string | undefined; onChoose: (slug: string) => void }) {
  const roster = useHeroList();
  const [search, setSearch] = useState('');
  // Null means all sets.
  const [wantedSet, setWantedSet] = useState<string | null>(null);
  // Drops duplicates and keeps the order of first appearance: sets A, B, A give the buttons A, B.
  const sets = [...new Set(roster.map(({ set }) => set))];
  const heroes = roster.filter(
    ({ name, set }) => (wantedSet === null || set === wantedSet) && matchesQuery(name, search),
  );
  // The leading null becomes the "All" button. Pressing the active set again also returns to null.
  // Filtering never changes the chosen hero, even if it hides it.
  return (
    <>
      <SearchField
        label="Search heroes by name"
        placeholder="Search heroes by name..."
        value={search}
        onChange={setSearch}
      />
      <div className="qlmr-lobby-choice__sets">
        {[null, ...sets].map((set) => (
          <button
            key={set}
            type="button"
            className="qlmr-btn qlmr-btn--sm"
            aria-pressed={set === wantedSet}
            onClick={() => setWantedSet(set === wantedSet ? null : set)}
          >
            {set ?? 'All'}
          </button>
        ))}
      </div>
      {heroes.length === 0 && <p>No heroes match.</p>}
      <div className="qlmr-hero-choices">
        {heroes.map((hero) => (
          <HeroChoice key={hero.slug} hero={hero} isChosen={hero.slug === chosen} onChoose={onChoose}>
            {hero.archetype || hero.set}
          </HeroChoice>
        ))}
      </div>
    </>
  );
}
