/*
 * Runs absoluteAssetUrl over a table of paths: with and without a leading slash, already absolute,
 * inline data, and empty, which gives null.
 */
import { expect, test } from 'vitest';
import { absoluteAssetUrl } from './asset-url';
import { SERVER_ORIGIN } from './origin';

test.each([
  ['avatars/1.png', `${SERVER_ORIGIN}/avatars/1.png`],
  ['/avatars/1.png', `${SERVER_ORIGIN}/avatars/1.png`],
  ['https://pictures.example/1.png', 'https://pictures.example/1.png'],
  ['data:image/png;base64,', 'data:image/png;base64,'],
  ['', null],
])('the address of the picture %j is %j', (path, url) => {
  expect(absoluteAssetUrl(path)).toBe(url);
});
