/*
 * Checks that a confirmation needs every required id in an array, whatever the order or the extra
 * entries.
 */
import { expect, test } from 'vitest';
import { allRequiredAreasConfirmed, requiredAreasFor } from './required-areas';

const ALL = requiredAreasFor('DICE_THRONE').map(({ id }) => id);

// `ALL.join()` contains every id as text, but must fail because it isn't an array.
test.each([
  ['all, in any order, with others', 'DICE_THRONE', [...ALL.toReversed(), 'sofa', 7, 'deck'], true],
  ['one missing', 'DICE_THRONE', ALL.slice(1), false],
  ['no list', 'DICE_THRONE', ALL.join(), false],
  ['a game that requires nothing', 'KAPOW', ALL, false],
  ['no game', 'toString', [], false],
])('confirmed areas: %s', (_, game, confirmed, expected) => {
  expect(allRequiredAreasConfirmed(game, confirmed)).toBe(expected);
});
