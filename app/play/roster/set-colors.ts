import { ownValue } from '#shared/lib/records';
import { HERO_SET_COLORS } from '../../content/heroes/hero-list';
import './set-colors.css';

const ROSTER_SET_ACCENTS: Readonly<Record<string, string>> = {
  ...HERO_SET_COLORS,
  'Season 1': 'var(--set-season-1)',
  'Season 2': 'var(--set-season-2)',
};

/** The colour of a hero set in the roster picker. */
export const rosterSetColor = (set: string) => ownValue(ROSTER_SET_ACCENTS, set) ?? 'var(--set-other)';
