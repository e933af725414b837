/*
 * Holds every glyph of both sets to a small grammar: self-closed shapes, groups with one
 * transform, and no paint but currentColor or none.
 */
import { expect, test } from 'vitest';
import { GAME_GLYPHS } from './game-glyphs';
import { GAME_GLYPHS_COMPACT } from './game-glyphs-compact';

const SHAPE = /<(path|rect|circle|ellipse) [^<>]*\/>/g;
const GROUP = /<g transform="(rotate|translate|scale)\([-\d. ]+\)">|<\/g>/g;

test.each([
  ['detailed', GAME_GLYPHS, 22],
  ['compact', GAME_GLYPHS_COMPACT, 6],
])('%s glyphs only have simple shapes in the colour of the surrounding text', (_, glyphs, mostShapes) => {
  for (const [key, art] of Object.entries(glyphs)) {
    const shapes = art.match(SHAPE) ?? [];
    expect(shapes.length, key).toBeGreaterThanOrEqual(2);
    expect(shapes.length, key).toBeLessThanOrEqual(mostShapes);
    // Once shapes and group tags are cut out nothing may remain, so another tag, loose text or an
    // unclosed shape fails here.
    expect(art.replace(SHAPE, '').replace(GROUP, '').trim(), key).toBe('');
    for (const [, paint] of art.matchAll(/(?:fill|stroke)="([^"]*)"/g)) {
      expect(['currentColor', 'none'], key).toContain(paint);
    }
  }
});
