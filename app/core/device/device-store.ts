// biome-ignore lint/style/noRestrictedImports: stores are only made here and by `createPlayerStore`.
import { create } from 'zustand';

/**
 * A store that keeps its state when another player signs in. Use `createPlayerStore` for anything that belongs to a
 * player.
 */
export const createDeviceStore = create;
