/** What every renderer of the game glyphs puts around a drawing. */
export const GLYPH_VIEWBOX = '0 0 64 64';
export const GLYPH_STROKE = 2.5;
export const GLYPH_STROKE_COMPACT = 4;

/** The tint of a body; its outline is the stroke that the renderer sets. */
export const BODY = 'fill="currentColor" fill-opacity="0.18"';
export const SOLID = 'fill="currentColor" stroke="none"';
