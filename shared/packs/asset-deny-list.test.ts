/*
 * Checks both outcomes of the path filter, including spellings that must be normalized before the
 * patterns can match.
 */
import { expect, test } from 'vitest';
import { isDeniedAssetPath } from './asset-deny-list';

// The bare `cards` folder passes because its pattern needs something after the slash.
test.each([
  'characters/monk/portrait.png',
  'characters/monk/silhouette/monk.svg',
  'characters/monk/cards',
  'shared/logo.png',
  'backgrounds/board.jpg',
  './characters//monk/portrait.png',
])('%j may be shown', (path) => {
  expect(isDeniedAssetPath(path)).toBe(false);
});

// The first five cases reach the patterns after lowercasing and splitting; the others are rejected
// earlier, whatever artwork they name.
test.each([
  ['publisher artwork', 'characters/monk/cards/strike.png'],
  ['artwork deeper down', 'characters/monk/old/my_hero_board_2.png'],
  ['shared artwork', 'shared/tokens/monk_dice_face_1.png'],
  ['the rulebook', 'rulebook/page-1.png'],
  ['another spelling', 'Characters\\Monk\\.\\CARDS\\strike.png'],
  ['an encoded path', 'characters/monk/c%61rds/strike.png'],
  ['a way out', 'characters/../secret.png'],
  ['a name that ends with a dot', 'characters/monk/portrait.png.'],
  ['a name that ends with a space', 'characters/monk/cards /strike.png'],
  ['a control character', 'characters/monk/portrait\n.png'],
  ['nothing but a folder', './'],
  ['an empty text', ''],
  ['no text', null],
])('%s is denied', (_, path) => {
  expect(isDeniedAssetPath(path)).toBe(true);
});
