/*
 * Line icons for the run tab, built once when the module loads and shared as ready markup; the
 * live bar uses the megaphone and the cup.
 */
import { lineIcon } from '#modules/kit/pieces/icon';
import { html } from '#shared/lib/markup';

export const MEGAPHONE = lineIcon(
  html`<path d="M4 10v4a1.5 1.5 0 0 0 1.5 1.5H8L18 20V4L8 8.5H5.5A1.5 1.5 0 0 0 4 10zM8 15.5 9.5 21M21 10.5v3"/>`,
);
export const HOURGLASS = lineIcon(
  html`<path d="M6 3h12M6 21h12M7.5 3v3.5L12 12l4.5-5.5V3M7.5 21v-3.5L12 12l4.5 5.5V21"/>`,
);
export const CUP = lineIcon(
  html`<path d="M5 9h11v6a4 4 0 0 1-4 4H9a4 4 0 0 1-4-4zM16 10.5h1.5a2.5 2.5 0 0 1 0 5H16M8.5 3v2.5M12.5 3v2.5"/>`,
);
