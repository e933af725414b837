import type { ReactNode } from 'react';
import { RulesPanel } from './rules-panel';

/** A full-screen page with the official rules beside it while they are open. */
export function BesideRules({ children }: { children: ReactNode }) {
  return (
    <div className="qlmr-beside-rules">
      <RulesPanel />
      <main>{children}</main>
    </div>
  );
}
