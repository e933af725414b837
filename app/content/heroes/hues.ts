/** Colours for attributes of heroes, readable in both themes. */
export const HUES = {
  red: 'var(--red)',
  orange: 'var(--orange)',
  amber: 'var(--set-standalone)',
  yellow: 'var(--gold)',
  green: 'var(--green)',
  emerald: 'var(--set-santa-krampus)',
  cyan: 'var(--cyan)',
  blue: 'var(--blue-link)',
  purple: 'var(--set-x-men)',
} as const;
