/** The accents for the tiles of a row, in this order. */
export const STAT_TILE_ACCENTS = ['cyan', 'magenta', 'gold', 'green'] as const;
