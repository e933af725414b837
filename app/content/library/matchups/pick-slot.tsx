/*
 * Renders the two states of a slot in which a hero is picked: an empty button with a label, or a
 * card with the chosen hero. The parent owns the state: `isOpen` comes in, and clicks go out
 * through `onToggle` and `onClear`. The card combines the hero record with the set and difficulty
 * from the hero list.
 */
import type { HeroRecord } from '#shared/api/hero-files';
import { CloseButton } from '../../../core/kit/buttons/close-button';
import { Icon } from '../../../core/kit/icons/icon';
import { ARCHETYPE_STYLES } from '../../heroes/archetype-styles';
import { HERO_SET_COLORS, listedHero } from '../../heroes/hero-list';
import { HeroPortrait } from '../../heroes/portraits/hero-portrait';
import type { Side } from '../sides';
import { ArchetypePill } from './archetype-pill';
import { difficultyColor, difficultyLabel } from './difficulty';
import './pick-slot.css';

interface PickSlotProps {
  side: Side;
  /** Whether the list of heroes is open. */
  isOpen: boolean;
  onToggle: () => void;
}

export function EmptyPickSlot({ side, isOpen, onToggle, label }: PickSlotProps & { label: string }) {
  return (
    <button
      type="button"
      className="qlmr-pick qlmr-pick--empty"
      data-side={side}
      aria-expanded={isOpen}
      onClick={onToggle}
    >
      <Icon name="plus" />
      {label}
    </button>
  );
}

interface SelectedHeroCardProps extends PickSlotProps {
  hero: HeroRecord;
  onClear: () => void;
}

/**
 * Clearing and toggling are sibling buttons, since HTML doesn't allow a button within a button.
 * The portrait opens or closes the list, and only the close button calls `onClear`.
 */
export function SelectedHeroCard({ side, isOpen, onToggle, hero, onClear }: SelectedHeroCardProps) {
  const { id, name, archetype, startingHealth } = hero;
  // For an unlisted hero both values are undefined: the set tag is left out and the difficulty
  // reads `?/6`. The archetype pill has its own check, for an own key in `ARCHETYPE_STYLES`.
  const { set, difficulty } = listedHero(id) ?? {};
  return (
    <div className="qlmr-pick" data-side={side}>
      <CloseButton
        className="qlmr-pick__clear"
        title="Change character"
        label={`Change character: ${name}`}
        onClick={onClear}
      />
      <button type="button" className="qlmr-pick__portrait" aria-expanded={isOpen} onClick={onToggle}>
        <HeroPortrait slug={id} name={name} />
      </button>
      <h2>{name}</h2>
      <p className="qlmr-pick__tags">
        {set && <span style={{ color: HERO_SET_COLORS[set] }}>{set}</span>}
        {Object.hasOwn(ARCHETYPE_STYLES, archetype) && <ArchetypePill archetype={archetype} />}
      </p>
      <p className="qlmr-pick__figures">
        <span>HP: {startingHealth}</span>
        <span>
          Difficulty:{' '}
          <b style={{ color: difficultyColor(difficulty) }}>
            {difficulty ?? '?'}/6 ({difficultyLabel(difficulty)})
          </b>
        </span>
      </p>
    </div>
  );
}
