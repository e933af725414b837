/*
 * Shows the searchable list of packs, with downloads for a selection and a dialog for removal. The
 * filter belongs to the parent: each change builds a new one and goes up through onFilter, and the
 * visible packs are worked out again on the next render. The selection, the open sections and the
 * pack to be removed are local state. The rows hold none of this and report back through
 * callbacks.
 */
import { useState } from 'react';
import { toggleInList } from '#shared/lib/lists';
import { SearchField } from '../../../core/kit/fields/search-field';
import { FilterToolbar } from '../../../core/kit/filters/filter-toolbar';
import { Panel } from '../../../core/kit/layout/panel';
import { EmptyState } from '../../../core/kit/notices/empty-state';
import { FailedState } from '../../../core/kit/notices/failed-state';
import { FormMessage } from '../../../core/kit/notices/form-message';
import { Skeleton } from '../../../core/kit/notices/skeleton';
import { usePackStore } from '../../packs/pack-store';
import { canBeSelected, type LibraryPack } from './library-packs';
import {
  choosePackFacet,
  isPackFiltered,
  NO_PACK_FILTER,
  type PackFilter,
  packFacets,
  visiblePacks,
} from './pack-filter';
import { type PackExtra, PackRow } from './pack-row';
import { UninstallPackDialog } from './uninstall-pack-dialog';

interface PackListProps {
  /**
   * The unfiltered packs. The game options are built from them, and they tell "nothing loaded"
   * apart from "nothing matches".
   */
  packs: readonly LibraryPack[];
  /**
   * Matters only while there are no packs; it then decides between the skeleton and the message
   * with a retry.
   */
  isLoading: boolean;
  filter: PackFilter;
  onFilter: (filter: PackFilter) => void;
}

/**
 * An open section is stored by kind, so opening the knowledge section of one pack closes that of
 * another, while an open collection section stays as it is.
 */
export function PackList({ packs, isLoading, filter, onFilter }: PackListProps) {
  const visible = visiblePacks(packs, filter);
  const selection = useSelection(visible);
  // Set while the removal waits for confirmation. Null keeps the dialog unmounted.
  const [removed, setRemoved] = useState<LibraryPack | null>(null);
  /** For each kind of extra, the id of the pack whose section is open. */
  const [opened, setOpened] = useState<Readonly<Partial<Record<PackExtra, string>>>>({});
  // Resets the search and the sort order as well, but leaves the selection alone.
  const clear = () => onFilter(NO_PACK_FILTER);

  return (
    <>
      <Panel padding="sm">
        <FilterToolbar
          searchSlot={
            <SearchField
              label="Search games"
              placeholder="Search games…"
              value={filter.query}
              onChange={(query) => onFilter({ ...filter, query })}
            />
          }
          filters={packFacets(packs, filter)}
          onEnumChange={(id, [value]) => onFilter(choosePackFacet(filter, id, value))}
          onRangeChange={() => {}}
          showClear={isPackFiltered(filter)}
          onClear={clear}
          trailingSlot={<SelectionActions {...selection} />}
        />
        <FormMessage tone="error">
          {selection.failed.length > 0 ? `Could not download ${selection.failed.join(', ')}.` : null}
        </FormMessage>
      </Panel>
      {packs.length === 0 && (isLoading ? <Skeleton count={4} height="8rem" /> : <NoPacks />)}
      {packs.length > 0 && visible.length === 0 && (
        <EmptyState
          action={
            <button type="button" className="qlmr-btn" onClick={clear}>
              Clear filters
            </button>
          }
        >
          No packs match these filters.
        </EmptyState>
      )}
      <ul className="qlmr-library__packs">
        {visible.map((pack) => (
          <PackRow
            key={pack.id}
            pack={pack}
            isSelected={selection.ids.includes(pack.id)}
            onSelect={() => selection.toggle(pack.id)}
            isOpen={(extra) => opened[extra] === pack.id}
            onToggle={(extra) =>
              setOpened({ ...opened, [extra]: opened[extra] === pack.id ? undefined : pack.id })
            }
            onRemove={() => setRemoved(pack)}
          />
        ))}
      </ul>
      {removed && <UninstallPackDialog pack={removed} onClose={() => setRemoved(null)} />}
    </>
  );
}

function NoPacks() {
  return (
    <FailedState title="No game packs available" onRetry={() => void usePackStore.getState().loadCatalog()}>
      Could not connect to the server to load available packs.
    </FailedState>
  );
}

/** The packs selected for download. Packs hidden by a filter stay selected, but aren't downloaded. */
function useSelection(visible: readonly LibraryPack[]) {
  // Includes ids that the current filter hides, so this can be longer than the list of chosen
  // packs.
  const [ids, setIds] = useState<readonly string[]>([]);
  const [isDownloading, setDownloading] = useState(false);
  const [failed, setFailed] = useState<readonly string[]>([]);
  // With two packs ticked and one of them hidden by a filter, ids has two entries and chosen has
  // one. The count shown to the user is that of chosen.
  const chosen = visible.filter((pack) => canBeSelected(pack) && ids.includes(pack.id));

  // Works through the packs chosen at the time of the click. Changing the filter during the run
  // doesn't change which packs are downloaded.
  const download = async () => {
    setDownloading(true);
    setFailed([]);
    // One pack at a time: each download is awaited before the next begins. A falsy result is noted
    // and the loop goes on.
    for (const { id, name } of chosen) {
      const isInstalled = await usePackStore.getState().downloadPack(id);
      // Remember the name: the store clears its error with the next download.
      if (!isInstalled) setFailed((before) => [...before, name]);
      // The pack is unticked whether or not its download worked. The updater form is needed
      // because ids still has its value from the click, and the user may have ticked other packs
      // since.
      setIds((before) => before.filter((other) => other !== id));
    }
    setDownloading(false);
  };
  return {
    ids,
    failed,
    count: chosen.length,
    isDownloading,
    download,
    toggle: (id: string) => setIds(toggleInList(ids, id)),
    clear: () => setIds([]),
  };
}

/**
 * Takes its props from the return type of the hook, which lets PackList spread the whole selection
 * into it.
 */
function SelectionActions(selection: ReturnType<typeof useSelection>) {
  // Downloading depends on count, clearing on ids. If a filter hides each selected pack, the text
  // says 0 selected and the download is disabled, yet the selection can still be cleared.
  const { ids, count, isDownloading, download, clear } = selection;
  return (
    <div className="qlmr-library__selection">
      <span role="status">{count} selected</span>
      <button
        type="button"
        className="qlmr-btn qlmr-btn--primary"
        disabled={count === 0 || isDownloading}
        onClick={download}
      >
        {isDownloading ? 'Downloading…' : 'Download Selected'}
      </button>
      <button
        type="button"
        className="qlmr-btn qlmr-btn--ghost"
        disabled={ids.length === 0 || isDownloading}
        onClick={clear}
      >
        Clear Selection
      </button>
    </div>
  );
}
