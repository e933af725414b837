/**
 * Maps accent names to the CSS variables that hold their colours.
 */
export const TILE_ACCENTS = {
  cyan: 'var(--cyan)',
  gold: 'var(--gold)',
  magenta: 'var(--magenta)',
  orange: 'var(--orange)',
  green: 'var(--green)',
} as const;

export type TileAccent = keyof typeof TILE_ACCENTS;
