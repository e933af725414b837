/*
 * Checks the form of a lobby code: four allowed capitals or digits, with no trailing newline.
 */
import { expect, test } from 'vitest';
import { isLobbyCode } from './lobby-codes';

// The one-element array would turn into matching text inside the regular expression, so only the
// type check refuses it.
test.each([
  ['AB2Z', true],
  ['AB0Z', false],
  ['ABIZ', false],
  ['ab2z', false],
  ['AB2', false],
  ['AB2ZZ', false],
  ['AB2Z\n', false],
  [['AB2Z'], false],
])('%j is a lobby code: %s', (text, isCode) => {
  expect(isLobbyCode(text)).toBe(isCode);
});
