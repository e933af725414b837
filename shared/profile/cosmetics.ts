/** In the order of the profile page. */
export const PORTRAIT_BORDERS = [
  'none',
  'solid-purple',
  'glow-cyan',
  'glow-gold',
  'glow-magenta',
  'glow-green',
  'fade-rainbow',
  'pulse-red',
] as const;

/**
 * Derived from the list, so a new border there extends this type too.
 */
export type PortraitBorder = (typeof PORTRAIT_BORDERS)[number];

/**
 * The record type demands a label for each border: adding one to `PORTRAIT_BORDERS` without a
 * label here doesn't compile.
 */
export const PORTRAIT_BORDER_LABELS: Readonly<Record<PortraitBorder, string>> = {
  none: 'None',
  'solid-purple': 'Purple',
  'glow-cyan': 'Cyan Glow',
  'glow-gold': 'Gold Glow',
  'glow-magenta': 'Magenta Glow',
  'glow-green': 'Green Glow',
  'fade-rainbow': 'Rainbow',
  'pulse-red': 'Red Pulse',
};

/** The colours of the animation when a player is healed. */
export const HEAL_COLORS = {
  green: {
    displayName: 'Nature',
    cssColor: 'rgb(34, 197, 94)',
    glowColor: 'rgba(34, 197, 94, 0.4)',
    description: 'Classic green healing glow',
  },
  blue: {
    displayName: 'Water',
    cssColor: 'rgb(59, 130, 246)',
    glowColor: 'rgba(59, 130, 246, 0.4)',
    description: 'Refreshing raindrop cascade',
  },
  yellow: {
    displayName: 'Radiance',
    cssColor: 'rgb(250, 204, 21)',
    glowColor: 'rgba(250, 204, 21, 0.4)',
    description: 'Warm beam of healing light',
  },
  pink: {
    displayName: 'Devotion',
    cssColor: 'rgb(244, 114, 182)',
    glowColor: 'rgba(244, 114, 182, 0.4)',
    description: 'Floating hearts of restoration',
  },
} as const;

/**
 * The keys of `HEAL_COLORS`, such as "green". A new entry there is accepted here without another
 * change.
 */
export type HealColor = keyof typeof HEAL_COLORS;

/**
 * Both fields are plain strings and not `PortraitBorder` or `HealColor`, so the compiler doesn't
 * guarantee that a value has a label or colours. Code that looks one up must handle an unknown
 * key.
 */
export interface PlayerCosmetics {
  activePortraitBorder: string;
  activeHealColor: string;
}

/** Defaults for choices that a profile doesn't have. */
export const DEFAULT_COSMETICS: Readonly<PlayerCosmetics> = {
  activePortraitBorder: 'none',
  activeHealColor: 'green',
};
