import type { usePosition } from './use-position';

interface LocateButtonProps {
  position: ReturnType<typeof usePosition>;
  /** Whether the nearest come first once it is known where the player is. */
  isSorted?: boolean;
}

export function LocateButton({ position, isSorted = true }: LocateButtonProps) {
  const { status, coords, locate } = position;
  const isLocating = status === 'locating';
  const located = isSorted ? 'Sorted by distance' : 'Near your location';
  return (
    <button
      type="button"
      className="qlmr-btn"
      aria-pressed={coords !== null}
      disabled={isLocating}
      onClick={locate}
    >
      {isLocating ? 'Locating…' : coords ? located : 'Use my location'}
    </button>
  );
}
