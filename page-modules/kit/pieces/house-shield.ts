import type { HouseProfile } from '#shared/api/houses';
import { html, type Markup } from '#shared/lib/markup';
import './house-shield.css';

export interface HouseShieldOptions {
  house: Pick<HouseProfile, 'name' | 'tag'>;
  /** "#" and six hexadecimal digits. */
  color: string;
  /** URL of the picture, or "". */
  picture: string;
  size?: 'sm' | 'lg';
}

/** Shrinks tags of more than about three letters to fit the shield. */
function wholeTag(tag: string): Markup {
  return html`<span style="font-size: ${Math.min(1, 3.4 / tag.length)}em">${tag}</span>`;
}

/** The emblem of a House: its picture or its tag. The smaller sizes show at most three letters of the tag. */
export function houseShield({ house, color, picture, size }: HouseShieldOptions): Markup {
  const tag = house.tag || house.name.slice(0, 3);
  return html`
    <span class="qlmr-house-shield${size && ` qlmr-house-shield--${size}`}" style="--house-emblem: ${color}" aria-hidden="true">
      <span class="qlmr-house-shield__face">
        ${picture ? html`<img src="${picture}" alt="" data-key="${picture}">` : size === 'lg' ? wholeTag(tag) : tag.slice(0, 3)}
      </span>
    </span>`;
}
