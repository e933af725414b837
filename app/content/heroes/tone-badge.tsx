import type { ReactNode } from 'react';
import { styleVariables } from '../../core/kit/style-variables';

/** In any colour that can be read as text, or neutral without one. */
export function ToneBadge({ tone, children }: { tone?: string; children: ReactNode }) {
  return (
    <span className="qlmr-badge" style={styleVariables({ '--tone': tone })}>
      {children}
    </span>
  );
}
