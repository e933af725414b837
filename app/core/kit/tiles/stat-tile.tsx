/*
 * Renders a figure, its label and an optional icon and hint as a column of spans that the
 * stylesheet tells apart by class. As in `InfoTile`, the accent is passed on as `--sec-accent`,
 * and `hasContent` decides whether the optional spans exist.
 */
import type { ReactNode } from 'react';
import { TILE_ACCENTS, type TileAccent } from '#modules/kit/pieces/tile-accent';
import { classNames } from '#shared/lib/class-names';
import { hasContent } from '../has-content';
import { styleVariables } from '../style-variables';
import '#modules/kit/pieces/stat-tile.css';

interface StatTileProps {
  value: ReactNode;
  label: ReactNode;
  /** Shown below the label. */
  hint?: ReactNode;
  accent?: TileAccent;
  /**
   * Unlike the icon of an `InfoTile`, this one isn't hidden from screen readers.
   */
  icon?: ReactNode;
  className?: string;
}

/** A figure with its label. Put several into an element with the class `qlmr-statrow`. */
export function StatTile({ value, label, hint, accent = 'cyan', icon, className }: StatTileProps) {
  return (
    <div
      className={classNames('qlmr-stat', className)}
      style={styleVariables({ '--sec-accent': TILE_ACCENTS[accent] })}
    >
      {hasContent(icon) && <span className="i">{icon}</span>}
      <span className="v">{value}</span>
      <span className="l">{label}</span>
      {hasContent(hint) && <span className="h">{hint}</span>}
      <span className="u" />
    </div>
  );
}
