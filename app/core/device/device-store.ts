// biome-ignore lint/style/noRestrictedImports: this is the other one of the two ways.
import { create } from 'zustand';

/** A store that outlives its player, since it holds nothing of theirs; for what does there is `createPlayerStore`. */
export const createDeviceStore = create;
