import { classNames } from '#shared/lib/class-names';
import { ownValue } from '#shared/lib/records';
import { initialOf } from '../../core/kit/portraits/initial';
import { styleVariables } from '../../core/kit/style-variables';
import { heroSetColor } from './hero-list';
import { SET_GRADIENT_CLASSES } from './hero-sets';
import { PortraitNearby } from './portraits/portrait-nearby';
import './hero-tile.css';

/** The number of tiles in a long list whose pictures are loaded immediately: about as many as are visible. */
export const TILES_AT_ONCE = 20;

interface HeroTileProps {
  slug: string;
  name: string;
  set?: string | undefined;
  /** If undefined, the tile doesn't show whether the player owns the hero. */
  owned?: boolean;
  selected?: boolean;
  banned?: boolean;
  disabled?: boolean;
  /** The tile fills its grid cell and doesn't show the set. */
  compact?: boolean;
  /** Set to false for tiles in a long list: the picture is loaded when the tile is about to be scrolled into view. */
  isWanted?: boolean;
  /** Without an `onClick`, clicking anywhere on the tile toggles the ownership. */
  onToggle?: ((owned: boolean) => void) | undefined;
  onClick?: () => void;
}

/** A hero in a picker or a collection. */
export function HeroTile({
  slug,
  name,
  set,
  owned,
  selected = false,
  banned = false,
  disabled = false,
  compact = false,
  isWanted = true,
  onToggle,
  onClick,
}: HeroTileProps) {
  const toggle = onToggle && (() => onToggle(!owned));
  const act = onClick ?? toggle;
  const mark = owned ? '✓' : '+';
  return (
    <div
      className={classNames(
        'qlmr-hero-tile',
        compact && 'qlmr-hero-tile--compact',
        owned === true && 'is-owned',
        owned === false && 'is-missing',
        selected && 'is-selected',
        banned && 'is-banned',
        disabled && 'is-disabled',
      )}
    >
      <button
        type="button"
        className="qlmr-hero-tile__hero"
        aria-pressed={onClick ? undefined : owned}
        disabled={banned || disabled || !act}
        onClick={act}
      >
        <PortraitNearby {...{ slug, name, isWanted }} blank={<HeroInitials {...{ name, set }} />} />
        <span className="qlmr-hero-tile__name" aria-hidden="true">
          {name}
        </span>
        {!compact && set && (
          <span className="qlmr-hero-tile__set" style={styleVariables({ '--tone': heroSetColor(set) })}>
            {set}
          </span>
        )}
      </button>
      {banned && <span className="qlmr-hero-tile__ban">BANNED</span>}
      {selected && !banned && (
        <span className="qlmr-hero-tile__mark" aria-hidden="true">
          ✓
        </span>
      )}
      {toggle &&
        (onClick ? (
          <button
            type="button"
            className="qlmr-hero-tile__mark"
            aria-label={`I own ${name}`}
            aria-pressed={owned}
            onClick={toggle}
          >
            {mark}
          </button>
        ) : (
          <span className="qlmr-hero-tile__mark" aria-hidden="true">
            {mark}
          </span>
        ))}
    </div>
  );
}

/** The initials of the first two words: "BW" for Black Widow. */
const initialsOf = (name: string): string =>
  name
    .trim()
    .split(/[\s-]+/)
    .slice(0, 2)
    .map(initialOf)
    .join('');

function HeroInitials({ name, set }: Pick<HeroTileProps, 'name' | 'set'>) {
  return (
    <span className={classNames('qlmr-hero-tile__initials', ownValue(SET_GRADIENT_CLASSES, set))}>
      {initialsOf(name)}
      <small>{name}</small>
    </span>
  );
}
