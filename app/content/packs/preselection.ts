import { storedJson } from '#modules/kit/device/stored-value';
import { list, readOr, text } from '#shared/lib/reading';
import { desktopBridge } from '../../core/device/desktop-bridge';
import type { PackState, PackStore } from './pack-state';

let isHandled = false;

/** The packs that still have to be downloaded. Stored in case the application is closed before. */
const stillToCome = storedJson('device', 'qlmr.packs-to-come', (found): string[] =>
  readOr(list(text), found, []),
);

/**
 * Installs the packs that the player selected in the installer. Only once, because the player may have removed one
 * since.
 */
export async function installPreselection(
  store: () => PackStore,
  set: (state: Pick<PackState, 'preselectedIds'>) => void,
): Promise<void> {
  const packs = desktopBridge()?.packs;
  if (isHandled || !packs?.readPreselection) return;
  let preselectedIds: string[];
  try {
    preselectedIds = [...new Set([...stillToCome.read(), ...(await packs.readPreselection())])];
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
  if (store().catalog.length === 0) await store().loadCatalog();
  const { catalog, isInstalled, downloadPack } = store();
  if (catalog.length === 0) {
    console.warn('[PackStore] pack catalog unavailable — deferring installer preselection to next launch');
    return;
  }
  isHandled = true;
  const offered = new Set(catalog.map(({ id }) => id));
  const missing = preselectedIds.filter((id) => offered.has(id) && !isInstalled(id));
  stillToCome.write(missing);
  await packs.clearPreselection().catch(() => {});
  for (const [index, id] of missing.entries()) {
    await downloadPack(id);
    stillToCome.write(missing.slice(index + 1));
  }
}
