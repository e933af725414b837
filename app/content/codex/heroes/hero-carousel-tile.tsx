/*
 * Draws one hero of the carousel as an option of its listbox, with the name, the portrait, the
 * difficulty and, if there is one, the tier. It holds no state: the selection comes in as a prop
 * and a click only calls `onSelect`.
 */
import { DifficultyPips } from '../../heroes/portraits/difficulty-pips';
import { HeroPortrait } from '../../heroes/portraits/hero-portrait';
import { TierDie } from '../tier-die';
import type { CarouselHero } from './carousel-heroes';

interface HeroCarouselTileProps {
  hero: CarouselHero;
  isSelected: boolean;
  /**
   * Takes no slug, because the carousel binds it for each tile.
   */
  onSelect: () => void;
}

/** In pixels. */
const DIE_SIZE = 36.4;

export function HeroCarouselTile({ hero, isSelected, onSelect }: HeroCarouselTileProps) {
  // The slug also goes into `data-slug`, the attribute by which `useViewOfHero` finds the tile
  // again.
  const { slug, name, difficulty, tier } = hero;
  return (
    <button
      type="button"
      role="option"
      className="qlmr-carousel__hero"
      data-slug={slug}
      aria-selected={isSelected}
      onClick={onSelect}
    >
      <span className="qlmr-carousel__name" aria-hidden="true">
        {name}
      </span>
      <HeroPortrait className="qlmr-carousel__portrait" slug={slug} name={name} />
      <span className="qlmr-carousel__dice">
        <DifficultyPips value={difficulty} size={DIE_SIZE} />
        {tier && <TierDie tier={tier} size={DIE_SIZE} />}
      </span>
    </button>
  );
}
