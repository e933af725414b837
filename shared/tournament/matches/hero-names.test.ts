/*
 * Checks that a usable name from the table wins over one made from the slug, and that
 * "constructor" doesn't find an inherited property.
 */
import { expect, test } from 'vitest';
import { heroDisplayName } from './hero-names';

test.each([
  ['the-barbarian', undefined, 'The Barbarian'],
  ['shadow_thief', { shadow_thief: 'Shadow-Thief' }, 'Shadow-Thief'],
  ['shadow_thief', { shadow_thief: '  ' }, 'Shadow Thief'],
  ['constructor', {}, 'Constructor'],
  [null, {}, ''],
])('the display name of the hero %j with the names %j is %j', (slug, names, name) => {
  expect(heroDisplayName(slug, names)).toBe(name);
});
