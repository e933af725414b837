/*
 * Checks that one ability or a named ultimate is enough, and that an ultimate without a name
 * isn't.
 */
import { expect, test } from 'vitest';
import { heroHasNoAbilities } from './hero-content';

test.each([
  [undefined, true],
  [{ abilities: [], ultimate: { name: '' } }, true],
  [{ abilities: [{ name: 'Smite' }] }, false],
  [{ ultimate: { name: 'Transcendence!' } }, false],
])('%j has no abilities: %s', (hero, isBare) => {
  expect(heroHasNoAbilities(hero)).toBe(isBare);
});
