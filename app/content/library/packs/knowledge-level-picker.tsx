/*
 * Offers the knowledge levels as chips for one pack. A click goes to the knowledge store, whose
 * new value then marks the pressed chip.
 */
import { KNOWLEDGE_LEVELS, type KnowledgeLevel } from '#shared/packs/knowledge-levels';
import { FilterChip } from '../../heroes/filter-chip';
import { useKnowledgeStore } from './knowledge-store';

/**
 * The `Record` type makes a new level without a tone a compile error.
 */
const KNOWLEDGE_LEVEL_TONES: Readonly<Record<KnowledgeLevel, string>> = {
  just_starting: 'var(--blue-link)',
  beginner: 'var(--green)',
  average: 'var(--gold)',
  in_depth: 'var(--orange)',
  sme: 'var(--magenta)',
};

export function KnowledgeLevelPicker({ packId }: { packId: string }) {
  // Selecting just this pack's level avoids renders when another pack changes. Without a stored
  // level no chip is pressed.
  const chosen = useKnowledgeStore(({ levels }) => levels[packId]);
  return (
    <fieldset className="qlmr-library-pack__knowledge">
      <legend>How well do you know this game?</legend>
      <div className="qlmr-chips">
        {KNOWLEDGE_LEVELS.map(({ value, label }) => (
          <FilterChip
            key={value}
            tone={KNOWLEDGE_LEVEL_TONES[value]}
            isPressed={value === chosen}
            onClick={() => useKnowledgeStore.getState().chooseLevel(packId, value)}
          >
            {label}
          </FilterChip>
        ))}
      </div>
    </fieldset>
  );
}
