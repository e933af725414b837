import { Fragment, type ReactNode } from 'react';
import './breadcrumbs.css';

/** The way back up. The last entry is where one is. */
export function Breadcrumbs({ children }: { children: readonly ReactNode[] }) {
  return (
    <nav className="qlmr-breadcrumbs" aria-label="Breadcrumbs">
      {children.filter(Boolean).map((entry, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: they stand in a fixed order.
        <Fragment key={index}>
          {index > 0 && <span aria-hidden="true">/</span>}
          {entry}
        </Fragment>
      ))}
    </nav>
  );
}
