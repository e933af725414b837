import type { ReactNode } from 'react';
import { styleVariables } from '../../core/kit/style-variables';

/** A badge in any colour that is readable as text. Neutral without one. */
export function ToneBadge({ tone, children }: { tone?: string; children: ReactNode }) {
  return (
    <span className="qlmr-badge" style={styleVariables({ '--tone': tone })}>
      {children}
    </span>
  );
}
