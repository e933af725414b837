/*
 * Checks how card texts are split into plain text and symbols for Pokémon, Magic and a game
 * without symbols. A helper reduces the tokens to short values, so each case reads as a list in
 * the order of the text. The last test calls the pip function directly, because unknown energies
 * stay text when read through the tokens.
 */
import { expect, test } from 'vitest';
import { energyPip } from './pips';
import { cardTextTokens } from './text-tokens';

/** Tokens in a short form: text as a string, pips as [name, letter]. */
const read = (text: unknown, game: string) =>
  cardTextTokens(text, game).map((token) =>
    token.kind === 'text' ? token.value : [token.pip.name, token.pip.letter],
  );

// Spaces count towards the limit of twelve characters in braces: `{ W }` has three and is read,
// but the padded Fire has 4 + 4 + 5 = 13 and stays text.
test.each([
  ['Attach {R}{ W } energy', ['Attach ', ['Fire', 'R'], ['Water', 'W'], ' energy']],
  ['{fire}', [['Fire', 'R']]],
  ['{FIRE', ['{FIRE']],
  ['a {basic} {{L}', ['a {basic} {', ['Lightning', 'L']]],
  ['{    Fire     }', ['{    Fire     }']],
  ['{constructor}', ['{constructor}']],
  [null, []],
])('Pokémon text %j', (text, tokens) => {
  expect(read(text, 'POKEMON_TCG')).toEqual(tokens);
});

test.each([
  ['{T}: Add {W}.', ['{T}: Add ', ['W', 'W'], '.']],
  [
    '{10}{X}{2/W}{W/U}{G/P}',
    [
      ['10', '10'],
      ['X', 'X'],
      ['2/W', '2'],
      ['W/U', 'W'],
      ['G/P', 'G'],
    ],
  ],
  ['{w} {2/P} {W', ['{w} {2/P} {W']],
])('Magic text %j', (text, tokens) => {
  expect(read(text, 'MTG')).toEqual(tokens);
});

// The cut falls after 4000 characters: 3999 times x and the opening brace remain, so the symbol is
// incomplete.
test('other games have no symbols, and long texts are truncated', () => {
  expect(read('{R}', 'LORCANA')).toEqual(['{R}']);
  expect(read(`${'x'.repeat(3999)}{R}`, 'pokemon')).toEqual([`${'x'.repeat(3999)}{`]);
});

// The emoji takes two UTF-16 units, so taking only the first unit as the letter would break it.
test('an unknown energy keeps its truncated name and complete first letter', () => {
  expect(energyPip('🔥 of a very long name indeed')).toMatchObject({
    name: '🔥 of a very long name i',
    letter: '🔥',
    known: false,
  });
});
