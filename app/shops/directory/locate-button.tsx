/*
 * Draws the button that asks for the user's position; the hook's state comes from the parent,
 * which can therefore use the same coordinates.
 */
import type { usePosition } from './use-position';

export function LocateButton({ position }: { position: ReturnType<typeof usePosition> }) {
  const { status, coords, locate } = position;
  const isLocating = status === 'locating';
  // While locating, that label wins even if older coordinates exist.
  return (
    <button
      type="button"
      className="qlmr-btn"
      aria-pressed={coords !== null}
      disabled={isLocating}
      onClick={locate}
    >
      {isLocating ? 'Locating…' : coords ? 'Sorted by distance' : 'Use my location'}
    </button>
  );
}
