import type { SummaryRow } from '#shared/lobby/summary-row';
import { Icon } from '../../core/kit/icons/icon';
import { InfoTile } from '../../core/kit/tiles/info-tile';
import { factAccent, factIcon } from './fact-looks';
import './match-setup.css';

/** What there is to know about a format, as tiles. */
export function FactTiles({ facts }: { facts: readonly SummaryRow[] }) {
  return (
    <div className="qlmr-grid qlmr-fact-tiles">
      {facts.map(({ key, label, value, hint }, index) => (
        <div key={key} title={hint}>
          <InfoTile
            icon={<Icon name={factIcon(key)} />}
            accent={factAccent(key, index)}
            value={value}
            label={label}
          />
        </div>
      ))}
    </div>
  );
}
