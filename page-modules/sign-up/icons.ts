/*
 * Builds two line icons once at load, as markup constants that screens can insert wherever they
 * need them.
 */
import { lineIcon } from '#modules/kit/pieces/icon';
import { html } from '#shared/lib/markup';

export const ENVELOPE = lineIcon(html`<path d="M3 6.5h18v12H3zM3.5 7l8.5 6.5L20.5 7"/>`, 'su-verify__icon');

export const STOREFRONT = lineIcon(
  html`<path d="M4.5 4h15L21 9a3 3 0 0 1-6 0 3 3 0 0 1-6 0 3 3 0 0 1-6 0zM5 12v8h14v-8M10 20v-5h4v5"/>`,
  'su-shop__glyph',
);
