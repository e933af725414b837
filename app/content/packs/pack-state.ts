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

/** All maps are by pack id, and a change replaces the map. */
export interface PackState {
  catalog: readonly PackCatalogEntry[];
  installedPacks: ReadonlyMap<string, InstalledGamePack>;
  /** Whether this computer has been asked for its packs, even in vain. */
  installedLoaded: boolean;
  /** The packs under way, each with its progress in percent. */
  downloading: ReadonlyMap<string, number>;
  /** Whether the catalog is being loaded. */
  isLoading: boolean;
  /** What failed last. */
  error: string | null;
  /** What the last look for updates found. */
  updateAvailable: ReadonlyMap<string, PackUpdateInfo>;
  /** The packs that the player chose in the installer. */
  preselectedIds: readonly string[];
  autoUpdateEnabled: boolean;
  /** Milliseconds since the epoch. */
  lastUpdateCheck: number | null;
}

/** Without the desktop application there are no packs, and what concerns them does nothing. */
export interface PackStore extends PackState {
  /** Lists the packs once, and again only when forced. */
  loadInstalled(force?: boolean): Promise<void>;
  loadCatalog(): Promise<void>;
  /** Installs or updates a pack and answers whether that went well. */
  downloadPack(packId: string): Promise<boolean>;
  deletePack(packId: string): Promise<void>;
  isInstalled(packId: string): boolean;
  /** The text of a file at the pack's root, or null when there is none. */
  readPackFile(packId: string, name: string): Promise<string | null>;
  /** Answers whether an installed pack is behind. */
  checkForUpdates(): Promise<boolean>;
  /** Updates what is behind, unless the player does that by hand, and answers the ids of the updated packs. */
  applyAvailableUpdates(): Promise<string[]>;
  startPreselectedDownloads(): Promise<void>;
  setAutoUpdateEnabled(enabled: boolean): void;
}
