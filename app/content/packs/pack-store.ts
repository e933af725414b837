/*
 * Holds the state of the game packs and runs the operations that change it. An installation
 * downloads the archive, has the desktop bridge extract it and then lists the packs and the
 * catalog anew; a removal ends in the same way. Both go through `operate`, which keeps the work on
 * one pack in order. Automatic updates use the same `downloadPack`, but reread the content of the
 * updated packs only after the last one.
 */
import { storedSwitch } from '#modules/kit/device/stored-value';
import type { DesktopBridge } from '#shared/bridge/protocol';
import { MINUTE_MS } from '#shared/lib/dates';
import { deviceNow } from '#shared/lib/now';
import { roundTo } from '#shared/lib/numbers';
import { singleFlight } from '#shared/lib/single-flight';
import { desktopBridge } from '../../core/device/desktop-bridge';
import { createDeviceStore } from '../../core/device/device-store';
import { updateInBackground } from './background-updates';
import { downloadArchive } from './download-archive';
import { listInstalledPacks } from './installed-packs';
import { fetchOfferedPacks } from './pack-catalog';
import { packOperations } from './pack-operations';
import { readPacksAnew } from './pack-readers';
import type { PackStore } from './pack-state';
import { compareVersions } from './pack-versions';
import { installPreselection } from './preselection';

/** The progress in percent when the archive is downloaded. */
const ARCHIVE_PERCENT = 10;

const PACK_AUTO_UPDATE_INTERVAL_MS = 6 * 60 * MINUTE_MS;

const storedAutoUpdate = storedSwitch('device', 'qv_pack_autoupdate', true);

export const usePackStore = createDeviceStore<PackStore>()((set, get) => {
  // Set only by a successful listing. After a failure `installedLoaded` is true but this stays
  // false, so the next `loadInstalled` tries again.
  let isListed = false;
  // The running listing, which overlapping callers share. Null when none is running.
  let listing: Promise<void> | null = null;
  const operate = packOperations();
  /**
   * The pack that `applyAvailableUpdates` is updating. That function reads all updated packs again at its end, so a
   * single download must not do it.
   */
  let inBackground: string | null = null;

  async function list(bridge: DesktopBridge) {
    try {
      set({ installedPacks: await listInstalledPacks(bridge), installedLoaded: true });
      isListed = true;
    } catch {
      // The packs known before stay in the state.
      set({ installedLoaded: true });
    }
  }

  /** Call this after a change. A listing that was started before may not contain it, so wait for that first. */
  async function refresh() {
    await listing;
    await get().loadInstalled(true);
    // The catalog copies `installed` and `installedVersion` from the listed packs, so it comes
    // second. Neither load rejects, so a failed refresh doesn't turn a finished installation into
    // a failed one.
    await get().loadCatalog();
  }

  function setProgress(packId: string, progress: number | null) {
    const downloading = new Map(get().downloading);
    // Many chunks of an archive give the same percentage; returning here spares the subscribers a
    // needless change.
    if (downloading.get(packId) === progress) return;
    if (progress === null) downloading.delete(packId);
    else downloading.set(packId, progress);
    set({ downloading });
  }

  async function install(packId: string, signal: AbortSignal): Promise<boolean> {
    setProgress(packId, 0);
    set({ error: null });
    try {
      // The remaining percent were for an archive of pictures, which packs no longer have.
      const onProgress = (share: number) => setProgress(packId, roundTo(share * ARCHIVE_PERCENT));
      // The signal reaches only the download. An extraction that has begun runs to its end, and
      // the operation that replaced this one waits for it.
      await unpack(packId, await downloadArchive(packId, { signal, onProgress }));
      setProgress(packId, null);
      await refresh();
      if (packId !== inBackground) await readPacksAnew([packId]);
      return true;
    } catch (error) {
      // Done before the check for an abort, so a replaced download disappears from `downloading`
      // too. It can't delete the entry of its successor, which starts only after this one has
      // settled.
      setProgress(packId, null);
      // Another operation on this pack has replaced this one.
      if (signal.aborted) return false;
      console.error('[PackStore] Download failed:', error);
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
      // Even a forced call joins a listing that is already running, which is why `refresh` waits
      // for that one first.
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

    downloadPack: (packId) => operate(packId, 'download', (signal) => install(packId, signal)),

    async deletePack(packId) {
      const bridge = desktopBridge();
      if (!bridge) return;
      // The removal doesn't use its signal: a download requested meanwhile can't interrupt it and
      // starts afterwards. If the bridge fails to delete the pack, the error reaches the caller of
      // `deletePack`.
      await operate(packId, 'removal', async () => {
        await bridge.packs.delete(packId);
        await refresh();
        await readPacksAnew([packId]);
        return true;
      });
    },

    isInstalled: (packId) => get().installedPacks.has(packId),

    readPackFile: async (packId, name) => (await desktopBridge()?.packs.readFile(packId, name)) ?? null,

    async checkForUpdates() {
      // The comparison below needs the installed versions. With an empty map no pack would count
      // as outdated.
      await get().loadInstalled();
      try {
        const packs = await fetchOfferedPacks();
        const { installedPacks } = get();
        // A pack that isn't installed has no current version and is left out. With 1.9 installed
        // and 2.0 offered, the entry is `{ current: '1.9', latest: '2.0' }`.
        const updates = packs.flatMap(({ id, version: latest }) => {
          const current = installedPacks.get(id)?.version;
          return current && compareVersions(current, latest) ? [[id, { current, latest }] as const] : [];
        });
        set({ updateAvailable: new Map(updates), lastUpdateCheck: deviceNow() });
        return updates.length > 0;
      } catch {
        // A failed check sets no error and keeps the outdated packs and the time of the previous
        // check.
        return false;
      }
    },

    applyAvailableUpdates: singleFlight(async () => {
      // One variable is enough for the mark, because `updateInBackground` awaits each download
      // before it starts the next.
      const ids = await updateInBackground(get, (packId) => {
        inBackground = packId;
        return get()
          .downloadPack(packId)
          .finally(() => {
            inBackground = null;
          });
      });
      // Only packs whose update succeeded are in `ids`; the content of the others hasn't changed
      // through it.
      await readPacksAnew(ids);
      return ids;
    }),

    startPreselectedDownloads: singleFlight(() => installPreselection(get, set)),

    setAutoUpdateEnabled(autoUpdateEnabled) {
      set({ autoUpdateEnabled });
      storedAutoUpdate.write(autoUpdateEnabled);
    },
  };
});

async function unpack(packId: string, archive: Uint8Array): Promise<void> {
  const bridge = desktopBridge();
  if (bridge) await bridge.packs.extract(packId, archive);
  else console.warn('[PackStore] Packs are installed by the desktop application only');
}

/**
 * Belongs to the module rather than the store, so repeated calls don't add further intervals.
 */
let isTimerRunning = false;

/** Checks for updates regularly. The timer is never stopped. */
export function startPackAutoUpdateTimer(): void {
  if (isTimerRunning) return;
  isTimerRunning = true;
  // `setInterval` waits before its first call, so the first check comes six hours after the start.
  setInterval(() => void usePackStore.getState().applyAvailableUpdates(), PACK_AUTO_UPDATE_INTERVAL_MS);
}
