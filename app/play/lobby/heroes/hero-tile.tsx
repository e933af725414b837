/*
 * Shows a hero from the content roster as a button with portrait, name and further facts. Like a
 * form control without its own state, it displays `isChosen` and reports the slug on a click.
 */
import type { ReactNode } from 'react';
import type { HeroRosterEntry } from '../../../content/heroes/hero-roster';
import { Icon } from '../../../core/kit/icons/icon';
import { HeroPortrait } from '../../../core/kit/portraits/hero-portrait';
import './hero-tile.css';

interface HeroTileProps {
  hero: HeroRosterEntry;
  isChosen: boolean;
  /**
   * Called on each click, even for the chosen hero, so the parent decides whether that changes
   * anything.
   */
  onChoose: (slug: string) => void;
  /** What there is to know about the hero besides the name. */
  children: ReactNode;
}

/** A hero to choose by pressing it. */
export function HeroTile({ hero: { slug, name, set }, isChosen, onChoose, children }: HeroTileProps) {
  // `aria-pressed` tells assistive technology what the check mark shows. The portrait is hidden
  // from it, as the name is there as text.
  return (
    <button
      type="button"
      className="qlmr-hero-tile"
      title={`${name} (${set})`}
      aria-pressed={isChosen}
      onClick={() => onChoose(slug)}
    >
      <span aria-hidden="true">
        <HeroPortrait slug={slug} name={name} />
      </span>
      {isChosen && (
        <span className="qlmr-hero-tile__check">
          <Icon name="check" />
        </span>
      )}
      <strong>{name}</strong>
      <span className="qlmr-hero-tile__facts">{children}</span>
    </button>
  );
}
