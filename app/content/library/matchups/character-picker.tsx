/*
 * Turns the heroes of the pack into entries for the hero picker and adds chips that filter them by
 * set. The filter is kept here and is lost when the picker is closed, while a pick goes straight
 * to the parent.
 */
import { useState } from 'react';
import type { HeroRecord } from '#shared/api/hero-files';
import { FilterChip } from '../../heroes/filter-chip';
import { HERO_SET_COLORS, HERO_SET_ORDER, listedHero } from '../../heroes/hero-list';
import { HeroPicker } from '../../heroes/hero-picker';

interface CharacterPickerProps {
  label: string;
  characters: readonly HeroRecord[];
  onPick: (slug: string) => void;
  disabledSlug: string | null;
}

export function CharacterPicker({ label, characters, onPick, disabledSlug }: CharacterPickerProps) {
  // Null shows all heroes. Pressing the chip of the chosen set returns to null, too.
  const [set, setSet] = useState<string | null>(null);
  // The set is looked up in the hero list by id. A hero that isn't listed there has no set and
  // appears under "All" only.
  const heroes = characters
    .map(({ id, name }) => ({ slug: id, name, set: listedHero(id)?.set }))
    .filter((hero) => set === null || hero.set === set);
  return (
    <HeroPicker
      label={label}
      heroes={heroes}
      taken={disabledSlug}
      onPick={onPick}
      filters={
        <div className="qlmr-chips">
          <FilterChip isPressed={set === null} onClick={() => setSet(null)}>
            All
          </FilterChip>
          {HERO_SET_ORDER.map((name) => (
            <FilterChip
              key={name}
              tone={HERO_SET_COLORS[name]}
              isPressed={set === name}
              onClick={() => setSet(set === name ? null : name)}
            >
              {name}
            </FilterChip>
          ))}
        </div>
      }
      noteOf={(hero) => hero.set && <span style={{ color: HERO_SET_COLORS[hero.set] }}>{hero.set}</span>}
    />
  );
}
