/** Marks players, shops and the like that are sample data. */
export function SampleBadge({ isSample }: { isSample: boolean | undefined }) {
  return (
    isSample === true && (
      <span className="qlmr-badge" title="Sample data, not a real player or shop">
        Sample
      </span>
    )
  );
}
