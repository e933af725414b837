import './zip-sort-chip.css';

interface ZipSortChipProps {
  /** Whether the nearest come first. */
  isSorted?: boolean;
  onClear: () => void;
}

/** Tells from where distances are measured, and stops it. */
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
