/*
 * Builds two line icons once, when the module loads. Their paths are drawn on a grid of 24 by 24
 * whatever the final size, take the colour of the surrounding text and are hidden from screen
 * readers.
 */
import { html, type Markup } from '#shared/lib/markup';

function lineIcon(className: string, size: number, path: string): Markup {
  return html`
    <svg class="${className}" width="${size}" height="${size}" viewBox="0 0 24 24" fill="none" stroke="currentColor"
      stroke-width="1.5" stroke-linecap="round" stroke-linejoin="round" aria-hidden="true">
      <path d="${path}" />
    </svg>`;
}

export const ENVELOPE = lineIcon('su-verify__icon', 40, 'M3 6.5h18v12H3zM3.5 7l8.5 6.5L20.5 7');

export const STOREFRONT = lineIcon(
  'su-shop__glyph',
  30,
  'M4.5 4h15L21 9a3 3 0 0 1-6 0 3 3 0 0 1-6 0 3 3 0 0 1-6 0zM5 12v8h14v-8M10 20v-5h4v5',
);
