import { attributes, html, type Markup } from '#shared/lib/markup';
import { ownValue } from '#shared/lib/records';
import { ICON_SHAPES } from './icon-shapes';

export type IconName = keyof typeof ICON_SHAPES;

/** Returns null for an unknown name. */
export function icon(name: IconName | (string & {}), className?: string): Markup | null {
  const shapes = ownValue(ICON_SHAPES, name);
  return shapes ? lineIcon(shapes, className) : null;
}

/** Draws lines on a grid of 24 units, in the colour and size of the surrounding text. */
export function lineIcon(shapes: Markup, className?: string): Markup {
  return html`
    <svg viewBox="0 0 24 24" width="1.25em" height="1.25em" fill="none" stroke="currentColor" stroke-width="2"
      stroke-linecap="round" stroke-linejoin="round" aria-hidden="true" focusable="false"${attributes({ class: className })}>
      ${shapes}
    </svg>`;
}
