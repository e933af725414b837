/*
 * Pins down what the custom game checks accept, how they clean it, and the exact text of each
 * refusal. Inputs start from a valid text field, and each case changes only what it is about.
 */
import { expect, test } from 'vitest';
import { buildCustomConfig, validateCustomGameName, validateStartingHealth } from './custom-fields';

const field = (changes: object = {}) => ({ name: 'Army', type: 'text', ...changes });
const choice = (...options: unknown[]) => field({ type: 'select', options });

test('names are trimmed, and ids follow the order of the fields', () => {
  // Both drafts claim the id "f5" but get "f1" and "f2", as ids come from the position alone.
  // Equal names are allowed.
  expect(
    buildCustomConfig([field({ id: 'f5', name: ' Army ' }), { ...choice(' Red ', 'Blue'), id: 'f5' }]),
  ).toEqual({
    ok: true,
    value: [
      { id: 'f1', name: 'Army', type: 'text' },
      { id: 'f2', name: 'Army', type: 'select', options: ['Red', 'Blue'] },
    ],
  });
  expect(buildCustomConfig([])).toEqual({ ok: true, value: [] });
});

const NAME = 'Field name must be 1-24 characters';
const OPTIONS = 'Choice fields need 1-12 options';
const OPTION = 'Each option must be 1-24 characters';

// Some cases show which check comes first. An unnamed field followed by null is refused for the
// null, because all drafts must be objects before any name is read. Thirteen numbers as options
// are refused for their count, not their type.
test.each([
  ['Army', 'customFields must be an array'],
  [Array(6).fill(field()), 'At most 5 custom fields'],
  [[field({ name: '' }), null], 'Each custom field must be an object'],
  [[field({ hint: '' })], 'Unexpected custom field key'],
  [[field({ name: 'x'.repeat(25) })], NAME],
  [[field({ name: 'Ar\tmy' })], NAME],
  [[field({ name: 'Ar\u200bmy' })], NAME],
  [[field({ type: 'date' })], 'Invalid field type'],
  [[field({ options: [] })], 'Only choice fields take options'],
  [[field({ type: 'team' })], OPTIONS],
  [[choice(...Array(13).keys())], OPTIONS],
  [[choice('Red', 7)], OPTION],
  [[choice('Red', 'red ')], 'Duplicate option'],
])('%#: %j is refused', (drafts, error) => {
  expect(buildCustomConfig(drafts)).toEqual({ ok: false, error });
});

test.each([
  [9999, null],
  [0, 'startingHealth must be 1-9999'],
  [10_000, 'startingHealth must be 1-9999'],
  [20.5, 'startingHealth must be a whole number'],
  ['20', 'startingHealth must be a whole number'],
])('validation of a starting health of %j: %j', (value, error) => {
  // A null in the table stands for a value that is accepted and returned unchanged.
  expect(validateStartingHealth(value)).toEqual(error ? { ok: false, error } : { ok: true, value });
});

test('the name of a game must contain visible text only', () => {
  expect(validateCustomGameName(' House Rules ')).toEqual({ ok: true, value: 'House Rules' });
  for (const name of ['   ', 'x'.repeat(41), 'House\u200bRules', null]) {
    expect(validateCustomGameName(name)).toEqual({
      ok: false,
      error: 'customGameName must be 1-40 characters',
    });
  }
});
