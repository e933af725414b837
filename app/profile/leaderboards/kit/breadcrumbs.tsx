import { Fragment, type ReactNode } from 'react';
import './breadcrumbs.css';

/** Links to the pages above the current one, which is the last entry. */
export function Breadcrumbs({ children }: { children: readonly ReactNode[] }) {
  return (
    <nav className="qlmr-breadcrumbs" aria-label="Breadcrumbs">
      {children.filter(Boolean).map((entry, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the entries have a fixed order.
        <Fragment key={index}>
          {index > 0 && <span aria-hidden="true">/</span>}
          {entry}
        </Fragment>
      ))}
    </nav>
  );
}
