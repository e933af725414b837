import './zip-sort-chip.css';

interface ZipSortChipProps {
  /** Whether the results are sorted by distance. */
  isSorted?: boolean;
  onClear: () => void;
}

/** Says that distances are measured from the player's ZIP code, with a button to stop that. */
export function ZipSortChip({ isSorted = true, onClear }: ZipSortChipProps) {
  return (
    <p className="qlmr-shops__sorted">
      {isSorted ? 'Sorted by distance from your ZIP' : 'With the distance from your ZIP'}{' '}
      <button type="button" className="qlmr-btn qlmr-btn--sm qlmr-btn--ghost" onClick={onClear}>
        Near your ZIP ✕
      </button>
    </p>
  );
}
