/*
 * Draws one row per rating, with side a's bar, the label and side b's bar. A bar consists of five
 * cells, filled according to the number.
 */
import { classNames } from '#shared/lib/class-names';
import { capitalize } from '#shared/lib/texts';
import type { BySide, Side } from '../sides';
import type { ComparisonHero } from './comparison-hero';
import './ratings.css';

/**
 * Sets the order of the rows. The keys also serve as labels once capitalised.
 */
const HERO_RATING_KEYS = ['offense', 'defense', 'control', 'economy', 'difficulty'] as const;

const CELLS = [0, 1, 2, 3, 4];

/** The bars start at the label in the middle and grow outwards. */
export function Ratings({ heroes }: { heroes: BySide<ComparisonHero> }) {
  return HERO_RATING_KEYS.map((key) => (
    <div key={key} className="qlmr-ratings">
      <RatingBar side="a" rating={heroes.a.ratings?.[key]} />
      <span className="qlmr-ratings__label">{capitalize(key)}</span>
      <RatingBar side="b" rating={heroes.b.ratings?.[key]} />
    </div>
  ));
}

/**
 * A missing rating counts as 0 and leaves the bar empty. A rating of 2 fills cells 0 and 1; 7
 * fills the five cells there are and no more.
 */
function RatingBar({ side, rating = 0 }: { side: Side; rating?: number }) {
  return (
    <span className="qlmr-ratings__bar" data-side={side} role="img" aria-label={`${rating} of 5`}>
      {CELLS.map((cell) => (
        <i key={cell} className={classNames(cell < rating && 'is-filled')} />
      ))}
    </span>
  );
}
