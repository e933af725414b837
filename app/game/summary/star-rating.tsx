/*
 * Renders a rating as a row of star buttons; the parent owns the value and gets the clicked number
 * through `onChange`.
 */
import { REVIEW_RATING_MAX } from '#shared/api/reviews';
import { Icon } from '../../core/kit/icons/icon';

/**
 * Counts from 1, so a click can't report 0. With a maximum of 3 the list would be 1, 2, 3; a value
 * of 2 lights the first two stars, but only the second counts as pressed.
 */
const STARS = Array.from({ length: REVIEW_RATING_MAX }, (_, index) => index + 1);

interface StarRatingProps {
  label: string;
  /** 0 until the user selects a rating, which can't be removed again. */
  value: number;
  onChange: (value: number) => void;
}

export function StarRating({ label, value, onChange }: StarRatingProps) {
  return (
    <fieldset className="qlmr-stars">
      <legend>{label}</legend>
      {STARS.map((star) => (
        <button
          key={star}
          type="button"
          className={star <= value ? 'is-lit' : undefined}
          aria-label={`${label}: ${star} of ${REVIEW_RATING_MAX}`}
          aria-pressed={star === value}
          onClick={() => onChange(star)}
        >
          <Icon name="star" />
        </button>
      ))}
    </fieldset>
  );
}
