interface PlayAreaZone {
  /** The grid area in the drawing. */
  area: 'opponent' | 'draw' | 'board' | 'dice';
  /** The two lines of text in the drawing. */
  label: readonly [string, string];
  note?: string;
  title: string;
  description: string;
  color: string;
}

/** The parts of a player's table that must be visible to the opponent. */
export const PLAY_AREA_ZONES: readonly PlayAreaZone[] = [
  {
    area: 'board',
    label: ['BOARD &', 'PIECES'],
    note: 'e.g. Health Dial',
    title: 'Board & Play Area',
    description: 'Your game board and pieces (e.g. a health dial for Dice Throne)',
    color: 'var(--gold)',
  },
  {
    area: 'dice',
    label: ['ROLL', 'AREA'],
    note: '(dice games)',
    title: 'Dice / Roll Area',
    description: 'Where you roll dice, for games that use them (e.g. Dice Throne)',
    color: 'var(--magenta)',
  },
  {
    area: 'opponent',
    label: ['OPPONENT', 'ZONE'],
    title: 'Opponent-Facing Zone',
    description: 'Cards, tokens, or status effects visible to your opponent',
    color: 'var(--cyan)',
  },
  {
    area: 'draw',
    label: ['DRAW &', 'DISCARD'],
    title: 'Draw & Discard Pile',
    description: 'Card draw pile and discard pile',
    color: 'var(--green)',
  },
];
