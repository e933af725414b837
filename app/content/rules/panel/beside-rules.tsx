import type { ReactNode } from 'react';
import { RulesPanel } from './rules-panel';

/** A screen that fills the window, and leaves room for the official rules while they are open. */
export function BesideRules({ children }: { children: ReactNode }) {
  return (
    <div className="qlmr-beside-rules">
      <RulesPanel />
      <main>{children}</main>
    </div>
  );
}
