import type { Pillar } from '#shared/navigation/pillars';

export interface BackdropPreset {
  /** Density of the embers. */
  embers: number;
  orbs: number;
  /** How much the ring wave brightens the grid. */
  ripple: number;
  /** The glows' opacity at their centres. */
  aurora: number;
  /** Draws a second, faster scan band. */
  scan2: boolean;
  /** Speed of everything but the embers. */
  speed: number;
  emberSpeed: number;
}

const LIVELY = { embers: 0.7, orbs: 4, ripple: 0.1, aurora: 0.1, scan2: true, speed: 0.9, emberSpeed: 1 };

export const BACKDROP_PRESETS: Readonly<Record<Pillar, BackdropPreset>> = {
  arena: { embers: 1, orbs: 3, ripple: 0.1, aurora: 0.07, scan2: false, speed: 0.75, emberSpeed: 0.9 },
  library: { embers: 0.5, orbs: 3, ripple: 0.2, aurora: 0.08, scan2: false, speed: 0.6, emberSpeed: 0.7 },
  colosseum: LIVELY,
  community: LIVELY,
};
