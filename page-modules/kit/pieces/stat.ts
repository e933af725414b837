/*
 * Draws a tile with a figure and its label, plus an icon and a hint if given. The accent is only a
 * key, which `stat` looks up in `TILE_ACCENTS`.
 */
import { html, type Markup } from '#shared/lib/markup';
import type { Content } from './button';
import { icon as drawIcon, type IconName } from './icon';
import { TILE_ACCENTS, type TileAccent } from './tile-accent';
import './stat-tile.css';

export interface StatOptions {
  value: Content;
  label: Content;
  /** A small explanation of what is counted. */
  hint?: Content;
  accent?: TileAccent;
  icon?: IconName;
  className?: string;
}

/** A tile with one figure. Put several into a `qlmr-statrow`. */
export function stat({ value, label, hint, accent = 'cyan', icon, className }: StatOptions): Markup {
  // The style sheet gets the colour through a custom property: accent "gold" sets `--sec-accent`
  // to `var(--gold)`.
  return html`
    <div class="qlmr-stat${className && ` ${className}`}" style="--sec-accent: ${TILE_ACCENTS[accent]}">
      ${icon && html`<span class="i">${drawIcon(icon)}</span>`}
      <span class="v">${value}</span>
      <span class="l">${label}</span>
      ${hint && html`<span class="h">${hint}</span>`}
      <span class="u"></span>
    </div>`;
}
