import { useToastStore } from '../../core/toasts/toast-store';
import type { PackStore } from './pack-state';
import { packsToAutoUpdate } from './pack-versions';

/** Updates the packs that are behind, one after the other, and tells the player of each. */
export async function updateInBackground(
  store: () => PackStore,
  download: PackStore['downloadPack'],
): Promise<string[]> {
  await store().checkForUpdates();
  const { autoUpdateEnabled, installedPacks, updateAvailable } = store();
  const latest = Array.from(updateAvailable, ([id, update]) => ({ id, version: update.latest }));
  const updated: string[] = [];
  for (const id of packsToAutoUpdate(installedPacks, latest, autoUpdateEnabled)) {
    // The player may have removed it while the others came.
    if (!store().isInstalled(id)) continue;
    const isUpdated = await download(id);
    // One that the player removes meanwhile has not failed.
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
