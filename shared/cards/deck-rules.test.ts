/*
 * Checks the normalised form of deck names, the validation of a deck's texts and the formats of a
 * game. Validation doesn't throw for bad input but returns errors by field together with the
 * cleaned texts.
 */
import { expect, test } from 'vitest';
import { constructedFormatsOf, normalizeDeckName, validateDeck } from './deck-rules';

// The last name has 41 characters. Its first 40 end in a space, which must not remain, so 39 are
// left.
test('normalizeDeckName ignores case, accents and punctuation', () => {
  expect(normalizeDeckName('Mono-Red  Aggro!')).toBe('mono red aggro');
  expect(normalizeDeckName('Élan')).toBe('elan');
  expect(normalizeDeckName(`${'a'.repeat(39)} b`)).toBe('a'.repeat(39));
});

// A value of another type counts as a missing name. " ?! " is a text, but nothing of it survives
// normalisation.
test.each([
  [undefined, 'Give the deck a name'],
  [['Élan'], 'Give the deck a name'],
  ['   ', 'Give the deck a name'],
  ['x'.repeat(41), 'Name must be 40 characters or fewer'],
  [' ?! ', 'Name needs at least one letter or number (A–Z, 0–9)'],
])('the name %o is refused', (name, message) => {
  expect(validateDeck({ name })).toMatchObject({ ok: false, errors: { name: message } });
});

test('a missing deck gets the error for a missing name', () => {
  expect(validateDeck(null)).toMatchObject({ ok: false, errors: { name: 'Give the deck a name' } });
  expect(normalizeDeckName(null)).toBe('');
});

test('the texts of a valid deck are trimmed', () => {
  // Exactly at the limit: with the surrounding spaces the input has 282 characters, so the length
  // must be measured after trimming.
  const description = 'd'.repeat(280);
  expect(validateDeck({ name: ' Élan ', description: ` ${description} ` })).toEqual({
    ok: true,
    name: 'Élan',
    description,
    errors: {},
  });
  expect(validateDeck({ name: 'Élan', description: ' ' }).description).toBeNull();
});

test.each([
  [7, 'Description must be text'],
  ['d'.repeat(281), 'Description must be 280 characters or fewer'],
])('an invalid description gives an error and is removed', (description, message) => {
  // The valid name is still returned, so callers must look at `ok` and not at the texts.
  expect(validateDeck({ name: 'Élan', description })).toEqual({
    ok: false,
    name: 'Élan',
    description: null,
    errors: { description: message },
  });
});

test('constructedFormatsOf is empty for games without decks', () => {
  const ids = constructedFormatsOf('MTG').map(({ id }) => id);
  expect(ids).toEqual(['commander', 'standard', 'modern', 'pioneer', 'legacy', 'pauper']);
  expect(constructedFormatsOf('DICE_THRONE')).toEqual([]);
});
