import type { OfferedPack } from '#shared/api/packs';
import type { InstalledGamePack } from './installed-packs';

export interface PackCatalogEntry extends OfferedPack {
  installed: boolean;
  installedVersion?: string;
}

export interface PackUpdateInfo {
  current: string;
  latest: string;
}

/** The keys of all maps are pack ids. Changes replace the map. */
export interface PackState {
  catalog: readonly PackCatalogEntry[];
  installedPacks: ReadonlyMap<string, InstalledGamePack>;
  /** The installed packs were requested, even if that failed. */
  installedLoaded: boolean;
  /** The packs that are being downloaded, with the progress in percent. */
  downloading: ReadonlyMap<string, number>;
  /** The catalog is being loaded. */
  isLoading: boolean;
  /** The last error. */
  error: string | null;
  /** The outdated packs found by the last check. */
  updateAvailable: ReadonlyMap<string, PackUpdateInfo>;
  /** The packs that the player selected in the installer. */
  preselectedIds: readonly string[];
  autoUpdateEnabled: boolean;
  /** In milliseconds since 1970. */
  lastUpdateCheck: number | null;
}

/** Without the desktop application there are no packs, and these functions do nothing. */
export interface PackStore extends PackState {
  /** Does nothing if the packs are already listed, unless `force` is set. */
  loadInstalled(force?: boolean): Promise<void>;
  loadCatalog(): Promise<void>;
  /** Installs or updates a pack. Returns whether that succeeded. */
  downloadPack(packId: string): Promise<boolean>;
  deletePack(packId: string): Promise<void>;
  isInstalled(packId: string): boolean;
  /** Reads a text file in the pack's root folder. Null if it doesn't exist. */
  readPackFile(packId: string, name: string): Promise<string | null>;
  /** Returns whether an installed pack is outdated. */
  checkForUpdates(): Promise<boolean>;
  /** Updates all outdated packs, unless automatic updates are off. Returns the ids of the updated packs. */
  applyAvailableUpdates(): Promise<string[]>;
  startPreselectedDownloads(): Promise<void>;
  setAutoUpdateEnabled(enabled: boolean): void;
}
