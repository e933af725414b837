/*
 * Sums up the library in three tiles, a progress bar and a button that leads to more packs. Counts
 * and sizes come from the catalog entries in `packs`. The pack store adds the number of installed
 * packs, which still holds when the catalog is empty.
 */
import { sumOf, wholePctOf } from '#shared/stats/measures';
import { Icon } from '../../../core/kit/icons/icon';
import { StatTile } from '../../../core/kit/tiles/stat-tile';
import { formatBytes, packTotalSize } from '../../packs/pack-size';
import { usePackStore } from '../../packs/pack-store';
import type { LibraryPack } from './library-packs';
import './library-summary.css';

interface LibrarySummaryProps {
  packs: readonly LibraryPack[];
  /** Lists the packs that aren't installed yet. */
  onExpand: () => void;
}

/** The number and size of the installed packs. */
export function LibrarySummary({ packs, onExpand }: LibrarySummaryProps) {
  // Counts the installed packs and not the catalog, which may have failed to load.
  const installedCount = usePackStore((store) => store.installedPacks.size);
  // False when the catalog is empty although packs are installed. With two installed packs the
  // tiles then show `2` and a dash instead of a misleading `0 / 0`. With nothing installed, `0 /
  // 0` is correct.
  const isWhole = packs.length > 0 || installedCount === 0;
  const installed = packs.filter(({ isInstalled }) => isInstalled);
  // Adds up the catalog's sizes, so an installed pack that the catalog doesn't list isn't
  // included.
  const installedBytes = sumOf(installed.map(packTotalSize));
  const libraryBytes = sumOf(packs.map(packTotalSize));
  // One installed pack of 2 MB in a library of 6 MB gives 33. An empty catalog gives 0.
  const percent = wholePctOf(installedBytes, libraryBytes);
  return (
    <div className="qlmr-statrow qlmr-statrow--short qlmr-library-summary">
      <StatTile
        icon={<Icon name="collection" />}
        value={isWhole ? `${installed.length} / ${packs.length}` : installedCount}
        label="Packs Installed"
      />
      <StatTile
        icon={<Icon name="grid" />}
        accent="gold"
        value={isWhole ? packs.length - installed.length : '—'}
        label="Available To Install"
      />
      <div className="qlmr-library-summary__size">
        <StatTile
          icon={<Icon name="chart" />}
          accent="green"
          value={formatBytes(installedBytes)}
          label={`Downloaded · ${percent}% of ${formatBytes(libraryBytes)} library`}
        />
        <progress max={100} value={percent} aria-label="Share of the library on this computer" />
      </div>
      <button type="button" className="qlmr-library-summary__more" onClick={onExpand}>
        <b>EXPAND YOUR TABLE</b>
        <span>More games. More worlds. No limits.</span>
      </button>
    </div>
  );
}
