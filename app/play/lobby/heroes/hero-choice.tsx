/*
 * Shows a hero as a button with portrait, name and further facts. It does not remember the choice:
 * the parent passes `isChosen` and learns of a click through `onChoose`.
 */
import type { ReactNode } from 'react';
import { HeroPortrait } from '../../../content/heroes/portraits/hero-portrait';
import { Icon } from '../../../core/kit/icons/icon';
import type { PickableHero } from '../../roster/heroes';
import './hero-choice.css';

interface HeroChoiceProps {
  hero: PickableHero;
  isChosen: boolean;
  /**
   * Also called when the hero is already chosen, with the same slug; a click never clears the
   * choice here.
   */
  onChoose: (slug: string) => void;
  /** More information about the hero, shown with the name. */
  children: ReactNode;
}

/** A hero that can be chosen by clicking on it. */
export function HeroChoice({ hero: { slug, name, set }, isChosen, onChoose, children }: HeroChoiceProps) {
  // The portrait is hidden from assistive technology because the name follows as text, and
  // `aria-pressed` conveys the choice.
  return (
    <button
      type="button"
      className="qlmr-hero-choice"
      title={`${name} (${set})`}
      aria-pressed={isChosen}
      onClick={() => onChoose(slug)}
    >
      <span className="qlmr-hero-choice__portrait" aria-hidden="true">
        <HeroPortrait slug={slug} name={name} />
      </span>
      {isChosen && (
        <span className="qlmr-hero-choice__check">
          <Icon name="check" />
        </span>
      )}
      <strong>{name}</strong>
      <span className="qlmr-hero-choice__facts">{children}</span>
    </button>
  );
}
