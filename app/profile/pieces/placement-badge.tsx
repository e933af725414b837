import { ordinalText } from '#shared/lib/numbers';
import './placement-badge.css';

/** A medal for the first three places, otherwise the place as text. */
export function PlacementBadge({ placement }: { placement: number }) {
  const isMedal = placement >= 1 && placement <= 3;
  return (
    <span className="qlmr-placement" data-place={isMedal ? placement : undefined}>
      {isMedal ? placement : ordinalText(placement)}
    </span>
  );
}
