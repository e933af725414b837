import { useMemo } from 'react';
import type { OfferedPack } from '#shared/api/packs';
import { usePackStore } from '../../packs/pack-store';
import { compareVersions } from '../../packs/pack-versions';

/** A pack that the service offers, with what this computer has of it. */
export interface LibraryPack extends OfferedPack {
  isInstalled: boolean;
  installedVersion?: string;
  /** The version that it can be updated to. */
  newVersion?: string;
  /** In percent, while it is being downloaded. */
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
        // The updates are those of the last look for them, and this one may have come since.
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
