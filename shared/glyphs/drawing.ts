/** The attributes of the `<svg>` element around every glyph. */
export const GLYPH_VIEWBOX = '0 0 64 64';
export const GLYPH_STROKE = 2.5;
export const GLYPH_STROKE_COMPACT = 4;

/** A translucent fill. The renderer sets the stroke. */
export const BODY = 'fill="currentColor" fill-opacity="0.18"';
export const SOLID = 'fill="currentColor" stroke="none"';
