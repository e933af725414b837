import { useMemo } from 'react';
import type { OfferedPack } from '#shared/api/packs';
import { usePackStore } from '../../packs/pack-store';
import { compareVersions } from '../../packs/pack-versions';

/** A pack from the catalog with its state on this computer. */
export interface LibraryPack extends OfferedPack {
  isInstalled: boolean;
  installedVersion?: string;
  /** The version to which it can be updated. */
  newVersion?: string;
  /** In percent, during the download. */
  progress?: number;
}

export function useLibraryPacks(): readonly LibraryPack[] {
  const catalog = usePackStore((store) => store.catalog);
  const installedPacks = usePackStore((store) => store.installedPacks);
  const updates = usePackStore((store) => store.updateAvailable);
  const downloading = usePackStore((store) => store.downloading);
  return useMemo(
    () =>
      catalog.map((pack) => {
        const installed = installedPacks.get(pack.id);
        const latest = updates.get(pack.id)?.latest;
        // `updates` is only refreshed by the next check, so the update may already be installed.
        const isBehind = installed && latest && compareVersions(installed.version, latest);
        return {
          ...pack,
          isInstalled: installed !== undefined,
          installedVersion: installed?.version,
          newVersion: isBehind ? latest : undefined,
          progress: downloading.get(pack.id),
        };
      }),
    [catalog, installedPacks, updates, downloading],
  );
}

export function canBeSelected({ isInstalled, progress }: LibraryPack): boolean {
  return !isInstalled && progress === undefined;
}
