/*
 * Draws a difficulty from 1 to 6 as a die with that many pips. One table holds the word and the
 * pip positions for each number, and its keys also decide which values are valid, so a bad value
 * ends before any lookup is made. Pips are placed in percent, so they keep their places at any
 * size, while the size and the pip colour reach the style sheet as CSS variables.
 */
import { DIFFICULTY_COLORS, type HeroDifficulty } from '#shared/codex/hero-traits';
import { classNames } from '#shared/lib/class-names';
import { styleVariables } from '../../../core/kit/style-variables';
import './difficulty-pips.css';

/** The positions of pips on a die, in percent. */
const TOP_LEFT = [25, 25];
const TOP_RIGHT = [75, 25];
const LEFT = [25, 50];
const CENTRE = [50, 50];
const RIGHT = [75, 50];
const BOTTOM_LEFT = [25, 75];
const BOTTOM_RIGHT = [75, 75];

/**
 * Positions must differ within one face, because the key of each pip is made from its coordinates.
 */
const DIFFICULTIES: Readonly<Record<HeroDifficulty, { label: string; pips: number[][] }>> = {
  1: { label: 'Beginner', pips: [CENTRE] },
  2: { label: 'Easy', pips: [TOP_LEFT, BOTTOM_RIGHT] },
  3: { label: 'Moderate', pips: [TOP_LEFT, CENTRE, BOTTOM_RIGHT] },
  4: { label: 'Intermediate', pips: [TOP_LEFT, TOP_RIGHT, BOTTOM_LEFT, BOTTOM_RIGHT] },
  5: { label: 'Advanced', pips: [TOP_LEFT, TOP_RIGHT, CENTRE, BOTTOM_LEFT, BOTTOM_RIGHT] },
  6: { label: 'Expert', pips: [TOP_LEFT, LEFT, BOTTOM_LEFT, TOP_RIGHT, RIGHT, BOTTOM_RIGHT] },
};

function isDifficulty(value: unknown): value is HeroDifficulty {
  // The type check is needed because hasOwn turns its argument into a property key, so the string
  // '3' would be found as well.
  return typeof value === 'number' && Object.hasOwn(DIFFICULTIES, value);
}

interface DifficultyPipsProps {
  value: unknown;
  /** The width in pixels. */
  size?: number;
  showLabel?: boolean;
  className?: string;
}

/** The difficulty of a hero, shown as a die. */
export function DifficultyPips({ value, size = 22, showLabel = false, className }: DifficultyPipsProps) {
  if (!isDifficulty(value)) return null;
  const { label, pips } = DIFFICULTIES[value];
  return (
    <span className={classNames('qlmr-pips', className)} title={`Complexity ${value}/6 — ${label}`}>
      <span
        className="qlmr-pips__die"
        style={styleVariables({ '--size': `${size}px`, '--pip': DIFFICULTY_COLORS[value] })}
      >
        {pips.map(([x, y]) => (
          <i key={`${x} ${y}`} style={{ left: `${x}%`, top: `${y}%` }} />
        ))}
      </span>
      {showLabel && <b>{label}</b>}
    </span>
  );
}
