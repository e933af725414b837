/*
 * Renders a badge whose colour is passed to the style sheet as --tone, looked up in HUES.
 */
import type { ReactNode } from 'react';
import { styleVariables } from '../../core/kit/style-variables';
import { HUES, type Hue } from './hues';

/** Without a hue it is neutral. */
export function HueBadge({ hue, children }: { hue?: Hue; children: ReactNode }) {
  return (
    <span className="qlmr-badge" style={styleVariables({ '--tone': hue && HUES[hue] })}>
      {children}
    </span>
  );
}
