import type { ReactNode } from 'react';
import { SparkleField } from '../../../core/kit/banner/sparkle-field';
import { EmptyState } from '../../../core/kit/notices/empty-state';
import './nothing-yet.css';

interface NothingYetProps {
  title?: string;
  children: ReactNode;
  action?: ReactNode;
}

/** Shown instead of a view that has no data yet. */
export function NothingYet(props: NothingYetProps) {
  return (
    <div className="qlmr-nothing-yet">
      <SparkleField count={14} />
      <EmptyState {...props} />
    </div>
  );
}
