/*
 * Checks that a path is built from well-formed parts and is empty otherwise.
 */
import { expect, test } from 'vitest';
import { heroSilhouettePath } from './silhouettes';

test('a silhouette path only accepts a valid slug and a known variant', () => {
  expect(heroSilhouettePath('moon-elf', 'tile-dark')).toBe(
    '/assets/extracted/characters/moon-elf/silhouette/tile-dark.svg',
  );
  // In turn: capitals, a slash, dots, no characters, one more than the 64 allowed, and no string
  // at all.
  for (const slug of ['Moon-Elf', 'moon/elf', '..', '', 'a'.repeat(65), null]) {
    expect(heroSilhouettePath(slug, 'hero'), String(slug)).toBe('');
  }
  expect(heroSilhouettePath('moon-elf', 'tile')).toBe('');
});
