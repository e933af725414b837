/*
 * Renders a value above its label, with an optional icon before them and an optional line below.
 * The accent selects an entry of `TILE_ACCENTS`, which reaches the stylesheet as `--sec-accent`.
 * The optional parts get their wrapper elements only if `hasContent` accepts them.
 */
import type { ReactNode } from 'react';
import { TILE_ACCENTS, type TileAccent } from '#modules/kit/pieces/tile-accent';
import { classNames } from '#shared/lib/class-names';
import { hasContent } from '../has-content';
import { styleVariables } from '../style-variables';
import './info-tile.css';

interface InfoTileProps {
  /**
   * Hidden from screen readers, so the value and label must make sense without it.
   */
  icon?: ReactNode;
  value: ReactNode;
  label: ReactNode;
  subLabel?: ReactNode;
  accent?: TileAccent;
  className?: string;
}

export function InfoTile({ icon, value, label, subLabel, accent = 'cyan', className }: InfoTileProps) {
  return (
    <div
      className={classNames('qlmr-info', className)}
      style={styleVariables({ '--sec-accent': TILE_ACCENTS[accent] })}
    >
      {hasContent(icon) && (
        <span className="qlmr-info__icon" aria-hidden="true">
          {icon}
        </span>
      )}
      <div className="qlmr-info__text">
        <p className="qlmr-info__value">{value}</p>
        <p className="qlmr-info__label">{label}</p>
        {hasContent(subLabel) && <p className="qlmr-info__sub">{subLabel}</p>}
      </div>
    </div>
  );
}
