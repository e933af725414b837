/** Marks what was made up to try things out. */
export function SampleBadge({ isSample }: { isSample: boolean | undefined }) {
  return (
    isSample === true && (
      <span className="qlmr-badge" title="Sample data, not a real player or shop">
        Sample
      </span>
    )
  );
}
