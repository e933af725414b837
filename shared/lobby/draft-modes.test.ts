/*
 * Checks that Dice Throne formats map to their draft modes and that unknown names, even the
 * inherited key `toString`, give null.
 */
import { expect, test } from 'vitest';
import { dtFormatToDraftMode } from './draft-modes';

test.each([
  ['bring3ban1', 'draft'],
  ['select-hero', 'pick'],
  ['bring4', null],
  ['toString', null],
])('the Dice Throne format %s uses the draft mode %s', (format, mode) => {
  expect(dtFormatToDraftMode(format)).toBe(mode);
});
