import { useToastStore } from '../../core/toasts/toast-store';
import type { PackStore } from './pack-state';
import { packsToAutoUpdate } from './pack-versions';

/** Updates all outdated packs one after the other, with a toast for each. */
export async function updateInBackground(
  store: () => PackStore,
  download: PackStore['downloadPack'],
): Promise<string[]> {
  await store().checkForUpdates();
  const { autoUpdateEnabled, installedPacks, updateAvailable } = store();
  const latest = Array.from(updateAvailable, ([id, update]) => ({ id, version: update.latest }));
  const updated: string[] = [];
  for (const id of packsToAutoUpdate(installedPacks, latest, autoUpdateEnabled)) {
    // The player may have removed the pack meanwhile.
    if (!store().isInstalled(id)) continue;
    const isUpdated = await download(id);
    // If the player removed the pack during its download, there is no error to show.
    if (!isUpdated && !store().error) continue;
    if (isUpdated) updated.push(id);
    useToastStore.getState().push(isUpdated ? successToast(store(), id) : failureToast(store(), id));
  }
  return updated;
}

function successToast({ catalog }: PackStore, packId: string) {
  const { name = packId, version = '' } = catalog.find(({ id }) => id === packId) ?? {};
  return {
    tone: 'success' as const,
    title: version ? `${name} updated to ${version}` : `${name} pack updated`,
    body: 'Installed the latest version in the background.',
  };
}

function failureToast({ error }: PackStore, packId: string) {
  return { tone: 'error' as const, title: `Failed to update ${packId} pack`, body: error ?? undefined };
}
