/*
 * Composes a hero's coloured portrait as SVG text. The layers go from back to front: a glowing
 * background in the hue of the hero's set, the pattern of the archetype, a pale disc, the bust,
 * and a dusk that darkens the lower edge over everything else.
 */
import { html } from '#shared/lib/markup';
import { drawBust, type Material } from './bust';
import { hsl, materialsOf, SET_HUES } from './colors';
import { type DrawnHero, HERO_LOOKS } from './hero-looks';
import { ARCHETYPE_PATTERNS } from './patterns';

export function drawPortrait(hero: DrawnHero): string {
  const hue = SET_HUES[hero.set];
  const night = hsl(hue + 14, 60, 8);
  const materials = materialsOf(hero);
  // Cloth with a lightness of 32 becomes 39 on the lit half (32 × 1.12 + 3 = 38.84) and 23 on the
  // shaded one (32 × 0.72 = 23.04).
  const colorOf = (material: Material, isLit: boolean) => {
    const [ownHue, saturation, lightness] = materials[material];
    // Returns before the shading, so that both halves glow equally.
    if (material === 'glow') return hsl(ownHue, saturation, lightness);
    return hsl(ownHue, saturation, isLit ? lightness * 1.12 + 3 : lightness * 0.72);
  };
  return html`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 300 400">
    <defs>
      <radialGradient id="air" cy="38%" r="75%">
        <stop offset="0" stop-color="${hsl(hue, 75, 58)}"/>
        <stop offset="0.45" stop-color="${hsl(hue, 62, 34)}"/>
        <stop offset="1" stop-color="${night}"/>
      </radialGradient>
      <linearGradient id="dusk" x2="0" y2="1">
        <stop offset="0.62" stop-color="${night}" stop-opacity="0"/>
        <stop offset="1" stop-color="${night}" stop-opacity="0.85"/>
      </linearGradient>
    </defs>
    <rect width="300" height="400" fill="url(#air)"/>
    <g transform="translate(150 150)" fill="#fff" opacity="0.1">${ARCHETYPE_PATTERNS[hero.archetype]}</g>
    <circle cx="150" cy="150" r="112" fill="${hsl(hue, 90, 70)}" opacity="0.2"/>
    <g transform="translate(150 14)">${drawBust(HERO_LOOKS[hero.slug], colorOf)}</g>
    <rect width="300" height="400" fill="url(#dusk)"/>
  </svg>`.toString();
}
