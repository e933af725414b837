import { classNames } from '#shared/lib/class-names';
import { HeroPortrait } from './portraits/hero-portrait';
import './hero-tile.css';

interface HeroTileProps {
  slug: string;
  name: string;
  owned: boolean;
  onToggle: (owned: boolean) => void;
}

/** A hero who is in the player's collection or not, which a click changes. */
export function HeroTile({ slug, name, owned, onToggle }: HeroTileProps) {
  return (
    <button
      type="button"
      className={classNames('qlmr-hero-tile', owned && 'is-owned')}
      aria-pressed={owned}
      onClick={() => onToggle(!owned)}
    >
      <HeroPortrait slug={slug} name={name} />
      <span className="qlmr-hero-tile__name" aria-hidden="true">
        {name}
      </span>
      <span className="qlmr-hero-tile__mark" aria-hidden="true">
        {owned ? '✓' : '+'}
      </span>
    </button>
  );
}
