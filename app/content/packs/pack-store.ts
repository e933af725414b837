import { create } from 'zustand';

interface PackStore {
  /** The packs being downloaded, each with its progress in percent. */
  downloading: ReadonlyMap<string, number>;
  /** Answers the ids of the packs that were updated. */
  applyAvailableUpdates(): Promise<string[]>;
}

export const usePackStore = create<PackStore>()(() => ({
  downloading: new Map(),
  applyAvailableUpdates: async () => [],
}));

/** Looks for newer packs regularly for the rest of the page's life. */
export function startPackAutoUpdateTimer(): void {}
