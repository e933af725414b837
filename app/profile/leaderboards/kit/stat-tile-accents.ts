/** In turn, for the tiles of a row. */
export const STAT_TILE_ACCENTS = ['cyan', 'magenta', 'gold', 'green'] as const;
