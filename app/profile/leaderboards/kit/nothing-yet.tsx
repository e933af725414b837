import type { ReactNode } from 'react';
import { SparkleField } from '../../../core/kit/banner/sparkle-field';
import { EmptyState } from '../../../core/kit/notices/empty-state';
import './nothing-yet.css';

interface NothingYetProps {
  title?: string;
  children: ReactNode;
  action?: ReactNode;
}

/** Stands in the place of a whole view that has nothing to tell yet. */
export function NothingYet(props: NothingYetProps) {
  return (
    <div className="qlmr-nothing-yet">
      <SparkleField count={14} />
      <EmptyState {...props} />
    </div>
  );
}
