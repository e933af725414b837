/*
 * Shows one labelled figure for both sides, with the values in the order of `SIDES`. The caller
 * decides what is highlighted.
 */
import type { ReactNode } from 'react';
import { styleVariables } from '../../../core/kit/style-variables';
import { type BySide, SIDES } from '../sides';
import './stat-compare.css';

interface ComparedValue {
  value: ReactNode;
  subLabel?: string;
  isHighlighted?: boolean;
  /** Overrides the colour of the highlight. */
  color?: string;
}

export function StatCompare({ label, values }: { label: string; values: BySide<ComparedValue> }) {
  return (
    <div className="qlmr-stat-compare">
      <h3>{label}</h3>
      {SIDES.map((side) => {
        // The style variable `--value` takes `color` first, then the side's own colour if the
        // value is highlighted. With neither it is undefined, so a plain value gets no colour from
        // here.
        const { value, subLabel, isHighlighted = false, color } = values[side];
        return (
          <div
            key={side}
            className="qlmr-stat-compare__value"
            data-side={side}
            style={styleVariables({ '--value': color ?? (isHighlighted ? 'var(--side)' : undefined) })}
          >
            {value}
            {subLabel && <small>{subLabel}</small>}
          </div>
        );
      })}
      <span className="qlmr-stat-compare__versus">vs</span>
    </div>
  );
}
