/*
 * Checks which rule for extra turns applies to a game and how it is worded, from the organizer's
 * number or the game's default to the text beside the clock. Equal turns are tested separately, as
 * they ignore that number and depend on whose turn it is.
 */
import { expect, test } from 'vitest';
import {
  equalTurnsOutcome,
  extraTurnsDetail,
  extraTurnsLabel,
  extraTurnsRuleFor,
  usesExtraTurnsNumber,
} from './extra-turns';

// 0 is a valid choice, while 11 is out of range and gives the default, not the nearest limit.
// "toString" must be treated as an unknown game, not found as an inherited property.
test.each([
  ['MTG', null, 'Finish in 5 extra turns'],
  ['MTG', 0, 'No extra turns'],
  ['MTG', 11, 'Finish in 5 extra turns'],
  ['UNMATCHED', null, 'Finish in 1 extra round'],
  ['UNMATCHED', 2, 'Finish in 2 extra rounds'],
  ['OTHER', null, 'Finish in 3 extra turns'],
  ['toString', 1, 'Finish in 1 extra turn'],
])('when time is called in %s with %j extra turns: %s', (game, extraTurns, text) => {
  const rule = extraTurnsRuleFor(game, extraTurns);
  expect(extraTurnsDetail(rule)).toBe(text);
  expect(extraTurnsLabel(rule)).toBe(text);
  expect(usesExtraTurnsNumber(game)).toBe(true);
});

test('in Dice Throne both players get the same number of turns, whatever number is set', () => {
  const rule = extraTurnsRuleFor('DICE_THRONE', 4);
  expect(rule).toEqual({ kind: 'equal_turns' });
  expect(usesExtraTurnsNumber('DICE_THRONE')).toBe(false);
  expect(extraTurnsDetail(rule)).toMatch(/^Finish the current turn\./);
  expect(extraTurnsLabel(rule)).toMatch(/^TIME — finish the current turn\./);

  const [ann, bob] = [
    { id: 'a', name: 'Ann' },
    { id: 'b', name: 'Bob' },
  ];
  expect(equalTurnsOutcome(ann, bob, 'a')).toBe('Ann finishes, then Bob gets 1 more turn');
  expect(equalTurnsOutcome(ann, bob, 'b')).toBe('Last turn');
  expect(equalTurnsOutcome(ann, bob, null)).toBeNull();
});
