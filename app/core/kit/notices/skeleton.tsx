import { classNames } from '#shared/lib/class-names';
import '#modules/kit/pieces/skeleton.css';

interface SkeletonProps {
  /** How many things are likely to come. */
  count?: number;
  /** How high one of them is. */
  height?: string;
  /** The class of the list or grid that they will stand in. */
  className?: string;
  label?: string;
}

/** Keeps the room of what is being loaded, so that nothing moves when it comes. */
export function Skeleton({ count = 3, height = '3.5rem', className, label = 'Loading…' }: SkeletonProps) {
  return (
    <div className={classNames('qlmr-skeleton', className)} role="status">
      <span className="qlmr-unseen">{label}</span>
      {Array.from({ length: count }, (_, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: they are all the same.
        <span key={index} className="qlmr-skeleton__item" style={{ height }} />
      ))}
    </div>
  );
}
