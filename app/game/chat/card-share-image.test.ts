/*
 * Checks which picture references the chat refuses to show, with true meaning blocked. The table
 * pairs pictures of the app's own server with publisher artwork, pack assets, foreign origins and
 * unusual spellings of each.
 */
import { expect, test } from 'vitest';
import { SERVER_ORIGIN } from '../../core/api/origin';
import { isBlockedCardShareImage } from './card-share-image';

// One file can be written in several ways: `%68ero_board.jpg` is `hero_board.jpg` with its first
// letter percent-encoded, so both rows expect the same answer.
test.each([
  [`${SERVER_ORIGIN}/cards/goo.png`, false],
  [`${SERVER_ORIGIN}/assets/extracted/characters/monk/portrait.png`, false],
  [`${SERVER_ORIGIN}/assets/extracted/characters/monk/hero_board.jpg`, true],
  [`${SERVER_ORIGIN}/assets/extracted/characters/monk/%68ero_board.jpg`, true],
  ['pack-asset://dice-throne/images/monk/hero_board.jpg', true],
  ['PACK-ASSET://dice-throne/rules.json', true],
  ['/assets/extracted/../../etc/passwd', true],
  ['/assets/./extracted/characters/monk/hero_board.jpg', true],
  ['https://elsewhere.example/track.png', true],
  ['//elsewhere.example/track.png', true],
  ['\\\\elsewhere.example\\track.png', true],
  [' https://elsewhere.example/track.png', true],
  ['/\t/elsewhere.example/track.png', true],
  ['https:elsewhere.example/track.png', true],
  ['cards/goo.png', false],
  ['data:image/svg+xml,<svg/>', true],
  ['javascript:alert(1)', true],
  ['%', true],
])('%s blocked: %s', (reference, isBlocked) => {
  expect(isBlockedCardShareImage(reference)).toBe(isBlocked);
});
