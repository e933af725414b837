import './zip-sort-chip.css';

interface ZipSortChipProps {
  onClear: () => void;
}

/** Tells why the nearest come first, and stops it. */
export function ZipSortChip({ onClear }: ZipSortChipProps) {
  return (
    <p className="qlmr-shops__sorted">
      Sorted by distance from your ZIP{' '}
      <button type="button" className="qlmr-btn qlmr-btn--sm qlmr-btn--ghost" onClick={onClear}>
        Near your ZIP ✕
      </button>
    </p>
  );
}
