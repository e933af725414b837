/*
 * Draws the emblem of a House as a picture or a few letters, and passes its colour to the
 * stylesheet through a CSS variable. The whole shield is hidden from screen readers, so the name
 * of the House has to appear as text beside it.
 */
import type { HouseRow } from '#shared/api/houses';
import { DEFAULT_EMBLEM_COLOR } from '#shared/houses/house-choices';
import { classNames } from '#shared/lib/class-names';
import { isHexColor } from '#shared/tokens/hex-color';
import { resolveMediaUrl } from '../../core/api/media-url';
import { styleVariables } from '../../core/kit/style-variables';
import '#modules/kit/pieces/house-shield.css';

interface HouseShieldProps {
  house: Pick<HouseRow, 'name' | 'tag' | 'emblemColor' | 'imageUrl'>;
  /**
   * Without a size no modifier class is added.
   */
  size?: 'sm' | 'lg';
}

/**
 * Takes any value, and replaces whatever isn't a hex colour, null included, with the default.
 */
export function houseEmblemColor(value: unknown): string {
  return isHexColor(value) ? value : DEFAULT_EMBLEM_COLOR;
}

/** The emblem of a House: its picture, or its tag if there is none. */
export function HouseShield({ house, size }: HouseShieldProps) {
  // Without a picture, the first three characters of the tag are shown, or of the name if the tag
  // is empty: "WOLF" becomes "WOL".
  const picture = resolveMediaUrl(house.imageUrl);
  return (
    <span
      className={classNames('qlmr-house-shield', size && `qlmr-house-shield--${size}`)}
      style={styleVariables({ '--house-emblem': houseEmblemColor(house.emblemColor) })}
      aria-hidden="true"
    >
      <span className="qlmr-house-shield__face">
        {picture ? <img src={picture} alt="" /> : (house.tag || house.name).slice(0, 3)}
      </span>
    </span>
  );
}
