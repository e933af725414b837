/*
 * Builds the background patterns once, when the module loads, and the portraits and scenes then
 * share the finished markup. They place it behind the hero and make it faint, so the shapes here
 * can be solid white.
 */
import type { HeroArchetype } from '#shared/codex/hero-traits';
import { html, type Markup } from '#shared/lib/markup';

function repeat(count: number, draw: (index: number) => Markup): Markup {
  return html`${Array.from({ length: count }, (_, index) => draw(index))}`;
}

/** A white background pattern for each archetype, centred on 0, 0. */
export const ARCHETYPE_PATTERNS: Readonly<Record<HeroArchetype, Markup>> = {
  'All-In': repeat(24, (ray) => html`<path d="M0 0L-14 -420H14z" transform="rotate(${ray * 15})"/>`),
  'Slow Burn': repeat(
    9,
    (wave) =>
      html`<path d="M-260 ${wave * 46 - 190}q65 -40 130 0t130 0t130 0t130 0" fill="none" stroke="#fff" stroke-width="${10 - wave}"/>`,
  ),
  'Full Board': repeat(99, (cell) => {
    // 99 cells make 11 rows of 9, numbered from -5 to 5 to centre them.
    const row = Math.floor(cell / 9) - 5;
    // Odd rows move by half a cell, as in a honeycomb: cell 0 is in row -5, at -4 × 46 + 23 =
    // -161.
    const x = ((cell % 9) - 4) * 46 + (row % 2 === 0 ? 0 : 23);
    return html`<path d="M0 -24L21 -12V12L0 24L-21 12V-12z" transform="translate(${x} ${row * 40})"/>`;
  }),
  'Buh Bye': repeat(
    12,
    (cut) =>
      html`<path d="M${cut * 56 - 400} 300l340 -600" stroke="#fff" stroke-width="${cut % 3 === 0 ? 26 : 10}"/>`,
  ),
  'Iron Dial': repeat(6, (ring) =>
    ring % 2 === 0
      ? html`<circle r="${ring * 35 + 70}" fill="none" stroke="#fff" stroke-width="14" pathLength="72" stroke-dasharray="1"/>`
      : html`<circle r="${ring * 35 + 70}" fill="none" stroke="#fff" stroke-width="4"/>`,
  ),
};
