import { keepTrying } from '../../core/async/keep-trying';
import { desktopBridge } from '../../core/device/desktop-bridge';
import { sessionToken } from '../../core/session/session';
import type { PackState, PackStore } from './pack-state';

let isHandled = false;

/** Installs what the player chose in the installer. The choice is kept for another time until all of it has come. */
export async function installPreselection(
  store: () => PackStore,
  set: (state: Pick<PackState, 'preselectedIds'>) => void,
): Promise<void> {
  const packs = desktopBridge()?.packs;
  if (isHandled || !packs) return;
  let preselectedIds: string[];
  try {
    preselectedIds = await packs.readPreselection();
  } catch (error) {
    console.error('[PackStore] could not read installer pack preselection:', error);
    return;
  }
  if (preselectedIds.length === 0) {
    isHandled = true;
    return;
  }
  set({ preselectedIds });
  await store().loadInstalled();
  const isOffered = () => store().catalog.length > 0;
  const askForCatalog = async () => {
    if (!isOffered()) await store().loadCatalog();
    return isOffered();
  };
  await keepTrying(askForCatalog, () => sessionToken() !== null);
  const { catalog, isInstalled, downloadPack } = store();
  if (!isOffered()) {
    console.warn('[PackStore] pack catalog unavailable — deferring installer preselection to next launch');
    return;
  }
  const offered = new Set(catalog.map(({ id }) => id));
  const missing = preselectedIds.filter((id) => offered.has(id) && !isInstalled(id));
  let hasFailed = false;
  for (const id of missing) {
    // One that the player removes meanwhile has not failed.
    if (!(await downloadPack(id)) && store().error) hasFailed = true;
  }
  if (hasFailed) return;
  isHandled = true;
  await packs.clearPreselection().catch(() => {});
}
