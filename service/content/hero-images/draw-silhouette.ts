/*
 * Draws a hero in the few tones of a single hue, or as a plain black shape. `drawSilhouette` looks
 * the variant up in a table; four variants share `scene` and differ only in their sheet and
 * shades, while 'hero' goes to `mask`.
 */
import type { SilhouetteVariant } from '#shared/codex/silhouettes';
import { html, type Markup } from '#shared/lib/markup';
import { drawBust } from './bust';
import { hsl, SET_HUES } from './colors';
import { type DrawnHero, HERO_LOOKS } from './hero-looks';
import { ARCHETYPE_PATTERNS } from './patterns';

interface Sheet {
  width: number;
  height: number;
  /** The x coordinate of the hero's axis of symmetry. */
  x: number;
  /**
   * Applied around the hero's axis and the top of the bust, after moving it to `x` and 14 down.
   */
  scale: number;
}

const TILE: Sheet = { width: 300, height: 400, x: 150, scale: 1 };
/**
 * Wide and low, with the hero to the right. At this scale the lower edge cuts the bust at about y
 * = 260, since (300 - 14) / 1.1 = 260.
 */
const BANNER: Sheet = { width: 1200, height: 300, x: 960, scale: 1.1 };

/** Saturation and lightness of the background and of the hero's lit and shaded halves. */
interface Shades {
  ground: readonly [number, number];
  lit: readonly [number, number];
  shaded: readonly [number, number];
}

const DARK: Shades = { ground: [42, 14], lit: [36, 32], shaded: [36, 25] };
const LIGHT: Shades = { ground: [60, 91], lit: [44, 76], shaded: [42, 69] };

/**
 * The record type requires a drawing for each variant, so a new one doesn't compile without an
 * entry.
 */
const DRAWINGS: Readonly<Record<SilhouetteVariant, (hero: DrawnHero) => Markup>> = {
  hero: mask,
  'tile-dark': (hero) => scene(hero, TILE, DARK),
  'tile-light': (hero) => scene(hero, TILE, LIGHT),
  'banner-dark': (hero) => scene(hero, BANNER, DARK),
  'banner-light': (hero) => scene(hero, BANNER, LIGHT),
};

export function drawSilhouette(hero: DrawnHero, variant: SilhouetteVariant): string {
  return DRAWINGS[variant](hero).toString();
}

/**
 * Every material gets the same black and there is no background, so the picture's opacity alone
 * carries the outline.
 */
function mask({ slug }: DrawnHero): Markup {
  return html`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 300 400">
    <g transform="translate(150)">${drawBust(HERO_LOOKS[slug], () => '#000')}</g>
  </svg>`;
}

/**
 * Ignores the materials except for 'glow', which keeps one bright tone on both halves. The
 * gradient in the mask runs from white to black, so the pattern fades out 260 units from the hero.
 */
function scene(hero: DrawnHero, sheet: Sheet, { ground, lit, shaded }: Shades): Markup {
  const { width, height, x, scale } = sheet;
  const hue = SET_HUES[hero.set];
  return html`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}">
    <radialGradient id="fade"><stop stop-color="#fff"/><stop offset="1" stop-color="#000"/></radialGradient>
    <mask id="near"><circle cx="${x}" cy="150" r="260" fill="url(#fade)"/></mask>
    <rect width="${width}" height="${height}" fill="${hsl(hue, ...ground)}"/>
    <g mask="url(#near)">
      <g transform="translate(${x} 150)" fill="#fff" opacity="0.1">${ARCHETYPE_PATTERNS[hero.archetype]}</g>
    </g>
    <g transform="translate(${x} 14) scale(${scale})">
      ${drawBust(HERO_LOOKS[hero.slug], (material, isLit) =>
        material === 'glow' ? hsl(hue, 80, 60) : hsl(hue, ...(isLit ? lit : shaded)),
      )}
    </g>
  </svg>`;
}
