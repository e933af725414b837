/*
 * Offers the packs that aren't installed yet and installs the selected ones. When it is mounted,
 * useCatalog has the pack store load the installed packs and the catalog; the selection belongs to
 * the parent, and usePackInstall reports what is done or has failed. If there is nothing to offer,
 * a notice replaces the list and the button.
 */
import { AnimatePresence } from 'motion/react';
import { useEffect, useState } from 'react';
import { countText } from '#shared/lib/texts';
import { usePackStore } from '../../../content/packs/pack-store';
import { PackChoiceCard } from './pack-choice-card';
import { usePackInstall } from './use-pack-install';

interface PackOfferProps {
  /**
   * May contain packs without a card, e.g. a preselected one that is already installed. They are
   * left out of pending.
   */
  selectedIds: readonly string[];
  onToggle: (packId: string) => void;
}

/** The list of packs that aren't installed yet, to select and install them. */
export function PackOffer({ selectedIds, onToggle }: PackOfferProps) {
  const catalog = usePackStore((store) => store.catalog);
  // Holds the progress by pack id. A pack without an entry gives its card undefined and so no
  // progress bar.
  const downloading = usePackStore((store) => store.downloading);
  const installedPacks = usePackStore((store) => store.installedPacks);
  const isConnecting = useCatalog();
  // Has to stay above the early returns, because React needs the same hooks in each render.
  const { isInstalling, done, failed, install } = usePackInstall();

  // The notice depends on the catalog being empty, not on an error. A catalog that is already in
  // the store is shown at once, even while it is being loaded again.
  if (catalog.length === 0) {
    return (
      <p className="qlmr-packs__note" role="status">
        {isConnecting
          ? 'Connecting to server...'
          : 'Could not reach the server. You can install game packs later from Settings > Game Packs.'}
      </p>
    );
  }
  // Follows the store, so a pack leaves the list as soon as it appears in installedPacks.
  const offered = catalog.filter(({ id }) => !installedPacks.has(id));
  if (offered.length === 0) {
    return (
      <p className="qlmr-packs__note" role="status">
        All game packs are already installed.
      </p>
    );
  }
  // Taken from the whole catalog, because a pack that was just installed may no longer be among
  // those offered.
  const names = catalog.filter(({ id }) => done.has(id)).map(({ name }) => name);
  // A failed pack isn't in done and stays pending, so the same button tries it again. With three
  // selected packs, two done and one failed, one is left. The order of selection is kept for the
  // install.
  const pending = selectedIds.filter((id) => !done.has(id) && offered.some((pack) => pack.id === id));
  return (
    <>
      <ul className="qlmr-packs__grid">
        <AnimatePresence>
          {offered.map((pack) => (
            <PackChoiceCard
              key={pack.id}
              pack={pack}
              isSelected={selectedIds.includes(pack.id)}
              isDone={done.has(pack.id)}
              hasFailed={failed.has(pack.id)}
              progress={downloading.get(pack.id)}
              disabled={isInstalling}
              onToggle={() => onToggle(pack.id)}
            />
          ))}
        </AnimatePresence>
      </ul>
      <div className="qlmr-step__foot qlmr-packs__install">
        <p className="qlmr-packs__done" role="status">
          {names.length > 0 && `✓ ${names.join(', ')} installed`}
        </p>
        {failed.size > 0 && (
          <p role="alert">Some packs failed to install. You can retry from Settings &gt; Game Packs.</p>
        )}
        <button
          type="button"
          className="qlmr-btn qlmr-btn--lg"
          data-accent="cyan"
          disabled={isInstalling || pending.length === 0}
          onClick={() => install(pending)}
        >
          {isInstalling ? 'Installing...' : installLabel(pending.length)}
        </button>
        <p className="qlmr-packs__note">
          Pick the games you play — nothing installs until you select it and click Install. You can skip this
          and add games any time from Settings &gt; Game Packs.
        </p>
      </div>
    </>
  );
}

function installLabel(count: number): string {
  // The button is disabled in this case, so its text says what to do first.
  if (count === 0) return 'Select games to install';
  // A count of 1 gives "Install 1 Game", and 3 gives "Install 3 Games".
  return `Install ${countText(count, 'Game')}`;
}

/** Loads the installed packs and the catalog. Returns whether it is still loading. */
function useCatalog(): boolean {
  const isLoading = usePackStore((store) => store.isLoading);
  // At the first render the effect hasn't run yet and isLoading can still be false. Without this
  // flag, the notice about the unreachable server could flash up before anything was asked.
  const [isAsked, setAsked] = useState(false);
  useEffect(() => {
    const { loadInstalled, loadCatalog } = usePackStore.getState();
    // The installed packs come first, so that a newly loaded catalog doesn't briefly offer packs
    // the player already has.
    void loadInstalled()
      .then(loadCatalog)
      .then(() => setAsked(true));
  }, []);
  return isLoading || !isAsked;
}
