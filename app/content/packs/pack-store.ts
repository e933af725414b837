import type { DesktopBridge } from '#shared/bridge/protocol';
import { MINUTE_MS } from '#shared/lib/dates';
import { roundTo } from '#shared/lib/numbers';
import { singleFlight } from '../../core/async/single-flight';
import { desktopBridge } from '../../core/device/desktop-bridge';
import { createDeviceStore } from '../../core/device/device-store';
import { storedSwitch } from '../../core/device/stored-value';
import { updateInBackground } from './background-updates';
import { downloadArchive } from './download-archive';
import { listInstalledPacks } from './installed-packs';
import { fetchOfferedPacks } from './pack-catalog';
import type { PackStore } from './pack-state';
import { compareVersions } from './pack-versions';
import { installPreselection } from './preselection';
import { taskQueues } from './task-queues';

const PACK_AUTO_UPDATE_INTERVAL_MS = 6 * 60 * MINUTE_MS;

const storedAutoUpdate = storedSwitch('qv_pack_autoupdate', true);

export const usePackStore = createDeviceStore<PackStore>()((set, get) => {
  let isListed = false;
  let listing: Promise<void> | null = null;
  /** No two operations may work on one pack at once. */
  const inTurn = taskQueues();
  const installs = new Map<string, Promise<boolean>>();

  async function list(bridge: DesktopBridge) {
    try {
      set({ installedPacks: await listInstalledPacks(bridge), installedLoaded: true });
      isListed = true;
    } catch {
      set({ installedLoaded: true });
    }
  }

  /** For after a change, which a listing that began before may have missed. */
  async function refresh() {
    await listing;
    await get().loadInstalled(true);
    await get().loadCatalog();
  }

  function setProgress(packId: string, progress: number | null) {
    const downloading = new Map(get().downloading);
    if (downloading.get(packId) === progress) return;
    if (progress === null) downloading.delete(packId);
    else downloading.set(packId, progress);
    set({ downloading });
  }

  async function install(packId: string): Promise<boolean> {
    try {
      const archive = await downloadArchive(packId, (share) => setProgress(packId, roundTo(share * 100)));
      const bridge = desktopBridge();
      if (bridge) await bridge.packs.extract(packId, archive);
      else console.warn('[PackStore] Packs are installed by the desktop application only');
      setProgress(packId, null);
      await refresh();
      return true;
    } catch (error) {
      console.error('[PackStore] Download failed:', error);
      setProgress(packId, null);
      set({ error: `Failed to download ${packId}` });
      return false;
    }
  }

  return {
    catalog: [],
    installedPacks: new Map(),
    installedLoaded: false,
    downloading: new Map(),
    isLoading: false,
    error: null,
    updateAvailable: new Map(),
    preselectedIds: [],
    autoUpdateEnabled: storedAutoUpdate.read(),
    lastUpdateCheck: null,

    async loadInstalled(force = false) {
      const bridge = desktopBridge();
      if (!bridge || (isListed && !force)) return;
      listing ??= list(bridge).finally(() => {
        listing = null;
      });
      await listing;
    },

    loadCatalog: singleFlight(async () => {
      set({ isLoading: true, error: null });
      try {
        const packs = await fetchOfferedPacks();
        const { installedPacks } = get();
        const catalog = packs.map((pack) => ({
          ...pack,
          installed: installedPacks.has(pack.id),
          installedVersion: installedPacks.get(pack.id)?.version,
        }));
        set({ catalog, isLoading: false });
      } catch {
        set({ error: 'Failed to load pack catalog', isLoading: false });
      }
    }),

    downloadPack(packId) {
      const running = installs.get(packId);
      if (running) return running;
      setProgress(packId, 0);
      set({ error: null });
      const outcome = inTurn(packId, () => install(packId)).finally(() => installs.delete(packId));
      installs.set(packId, outcome);
      return outcome;
    },

    async deletePack(packId) {
      const bridge = desktopBridge();
      if (!bridge) return;
      await inTurn(packId, () => bridge.packs.delete(packId));
      await refresh();
    },

    isInstalled: (packId) => get().installedPacks.has(packId),

    readPackFile: async (packId, name) => (await desktopBridge()?.packs.readFile(packId, name)) ?? null,

    async checkForUpdates() {
      await get().loadInstalled();
      try {
        const packs = await fetchOfferedPacks();
        const { installedPacks } = get();
        const updates = packs.flatMap(({ id, version: latest }) => {
          const current = installedPacks.get(id)?.version;
          return current && compareVersions(current, latest) ? [[id, { current, latest }] as const] : [];
        });
        set({ updateAvailable: new Map(updates), lastUpdateCheck: Date.now() });
        return updates.length > 0;
      } catch {
        return false;
      }
    },

    applyAvailableUpdates: singleFlight(() => updateInBackground(get)),

    startPreselectedDownloads: singleFlight(() => installPreselection(get, set)),

    setAutoUpdateEnabled(autoUpdateEnabled) {
      set({ autoUpdateEnabled });
      storedAutoUpdate.write(autoUpdateEnabled);
    },
  };
});

let isTimerRunning = false;

/** Looks for newer packs regularly for the rest of the page's life. */
export function startPackAutoUpdateTimer(): void {
  if (isTimerRunning) return;
  isTimerRunning = true;
  setInterval(() => void usePackStore.getState().applyAvailableUpdates(), PACK_AUTO_UPDATE_INTERVAL_MS);
}
