/*
 * Arranges up to three groups of controls in a labelled section. The wrappers of the groups are
 * rendered even when they are empty, the reason only when there is a text.
 */
import type { ReactNode } from 'react';
import { classNames } from '#shared/lib/class-names';
import './sticky-action-bar.css';

interface StickyActionBarProps {
  left?: ReactNode;
  middle?: ReactNode;
  primary?: ReactNode;
  /** Why the primary button is disabled. Put `reasonId` into the button's `aria-describedby`. */
  disabledReason?: string;
  /**
   * The bar sets this id only on the reason, and the caller has to refer to it from the button.
   * Two bars with reasons on one page need different ids, or both buttons would be described by
   * the first reason.
   */
  reasonId?: string;
  ariaLabel?: string;
  className?: string;
}

export function StickyActionBar({
  left,
  middle,
  primary,
  disabledReason,
  reasonId = 'sticky-action-bar-reason',
  ariaLabel = 'Actions',
  className,
}: StickyActionBarProps) {
  return (
    <section className={classNames('qlmr-action-bar', className)} aria-label={ariaLabel}>
      <div className="qlmr-action-bar__group">{left}</div>
      <div className="qlmr-action-bar__group qlmr-action-bar__group--middle">{middle}</div>
      <div className="qlmr-action-bar__primary">
        {primary}
        {disabledReason && (
          <p id={reasonId} className="qlmr-action-bar__reason">
            {disabledReason}
          </p>
        )}
      </div>
    </section>
  );
}
