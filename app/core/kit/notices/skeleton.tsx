import { classNames } from '#shared/lib/class-names';
import '#modules/kit/pieces/skeleton.css';

interface SkeletonProps {
  /** The expected number of items. */
  count?: number;
  /** The height of an item, as a CSS length. */
  height?: string;
  /** The class of the list or grid that will contain the items. */
  className?: string;
  label?: string;
}

/** Placeholders for items that are loading, so that the layout doesn't jump when they arrive. */
export function Skeleton({ count = 3, height = '3.5rem', className, label = 'Loading…' }: SkeletonProps) {
  return (
    <div className={classNames('qlmr-skeleton', className)} role="status">
      <span className="qlmr-unseen">{label}</span>
      {Array.from({ length: count }, (_, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: all placeholders are the same.
        <span key={index} className="qlmr-skeleton__item" style={{ height }} />
      ))}
    </div>
  );
}
