/*
 * Composes the page on which players install, update and remove game packs. `useLibraryPacks`
 * supplies one list to both the summary and the pack list, while `usePackLoading` starts the
 * requests on mount and reports their progress. The filter is kept here because two children
 * change it: the list itself, and the summary's button, which shows the packs that are still
 * available.
 */
import { type MouseEvent, useEffect, useState } from 'react';
import { LEGAL_CONTACT_ADDRESS } from '#shared/links/origins';
import { copyEmailAddress } from '../../../core/clipboard/copy-with-toast';
import { PageBanner } from '../../../core/kit/banner/page-banner';
import { FormMessage } from '../../../core/kit/notices/form-message';
import { PhysicalGameNotice } from '../../../core/kit/notices/physical-game-notice';
import { useProfileStore } from '../../../core/profile/profile-store';
import { usePackStore } from '../../packs/pack-store';
import { useLibraryPacks } from './library-packs';
import { LibrarySummary } from './library-summary';
import { choosePackFacet, NO_PACK_FILTER } from './pack-filter';
import { PackList } from './pack-list';
import './game-library-page.css';

export function GameLibraryPage() {
  const packs = useLibraryPacks();
  const error = usePackStore((store) => store.error);
  const isLoading = usePackLoading();
  const [filter, setFilter] = useState(NO_PACK_FILTER);
  return (
    <div className="qlmr-page" data-pillar="library">
      <PageBanner
        pillar="library"
        eyebrow="The Library"
        title={
          <>
            GAME <span className="qlmr-banner__accent">LIBRARY</span>
          </>
        }
        subtitle="Install the games you want to play. Nothing is installed for you — pick what you need, remove any pack to free space."
      />
      <PhysicalGameNotice />
      <LibrarySummary
        packs={packs}
        onExpand={() => setFilter((now) => choosePackFacet(now, 'status', 'available'))}
      />
      <FormMessage tone="error">{error}</FormMessage>
      <PackList packs={packs} isLoading={isLoading} filter={filter} onFilter={setFilter} />
      <footer className="qlmr-library__rights">
        Game logos and trademarks are property of their respective owners. Quillmoor uses these logos for game
        identification purposes only. For questions about logo usage, contact{' '}
        <a href={`mailto:${LEGAL_CONTACT_ADDRESS}`} title="Copy address" onClick={copyAddress}>
          {LEGAL_CONTACT_ADDRESS}
        </a>
        .
      </footer>
    </div>
  );
}

/** Reloads the installed packs, the catalog and the available updates. Returns whether it is still loading. */
function usePackLoading(): boolean {
  // The store's flag also covers later reloads of the catalog. `isOpening` starts as true, so the
  // first render, before the effect has run, already counts as loading.
  const isCatalogLoading = usePackStore((store) => store.isLoading);
  const [isOpening, setOpening] = useState(true);
  useEffect(() => {
    const { loadInstalled, loadCatalog, checkForUpdates } = usePackStore.getState();
    // The profile loads alongside the packs and doesn't prolong the loading state.
    void useProfileStore.getState().loadProfile();
    // The installed packs come before the catalog, and the check for updates runs last, after
    // loading has ended, so the list doesn't wait for it. A rejection would skip the remaining
    // steps and leave `isOpening` true, so both loaders must resolve even when they fail.
    void loadInstalled()
      .then(loadCatalog)
      .then(() => setOpening(false))
      .then(checkForUpdates);
  }, []);
  return isOpening || isCatalogLoading;
}

/** `mailto:` links don't work in the application, so the address is copied instead. */
function copyAddress(event: MouseEvent): void {
  event.preventDefault();
  void copyEmailAddress(LEGAL_CONTACT_ADDRESS);
}
