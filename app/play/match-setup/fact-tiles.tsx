import type { SummaryRow } from '#shared/lobby/summary-row';
import { Icon } from '../../core/kit/icons/icon';
import { InfoTile } from '../../core/kit/tiles/info-tile';
import { factAccent, factIcon } from './fact-looks';
import './match-setup.css';

interface FactTilesProps {
  facts: readonly SummaryRow[];
  /** Names the list. */
  label?: string;
  /** Whether the facts' hints are seen at once, and not only under the pointer. */
  showsHints?: boolean;
}

/** What there is to know about a format, as tiles. */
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
