import type { SummaryRow } from '#shared/lobby/summary-row';
import { Icon } from '../../core/kit/icons/icon';
import { InfoTile } from '../../core/kit/tiles/info-tile';
import { factAccent, factIcon } from './fact-looks';
import './match-setup.css';

interface FactTilesProps {
  facts: readonly SummaryRow[];
  /** The accessible name of the list. */
  label?: string;
  /** Show the hints as text, not only as tooltips. */
  showsHints?: boolean;
}

/** The facts about a format, as tiles. */
export function FactTiles({ facts, label: listLabel, showsHints }: FactTilesProps) {
  return (
    <ul className="qlmr-grid qlmr-fact-tiles" aria-label={listLabel}>
      {facts.map(({ key, label, value, hint }, index) => (
        <li key={key} title={hint}>
          <InfoTile
            icon={<Icon name={factIcon(key)} />}
            accent={factAccent(key, index)}
            value={value}
            label={label}
            subLabel={showsHints && hint}
          />
        </li>
      ))}
    </ul>
  );
}
