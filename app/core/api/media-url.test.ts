/*
 * Checks which values resolveMediaUrl accepts: whole http or https URLs stay as they are, upload
 * and asset paths get the service's origin, and the rest give null. The names of 300 and 301
 * characters lie on either side of the length limit.
 */
import { expect, test } from 'vitest';
import { resolveMediaUrl } from './media-url';
import { SERVER_ORIGIN } from './origin';

test.each([
  ['HTTPS://pictures.example/a.png?b=1', 'HTTPS://pictures.example/a.png?b=1'],
  ['https://pictures.example/"onerror="x', null],
  ['https://pictures.example/a b.png', null],
  ['data:image/png;base64,AAAA', null],
  ['/uploads/avatars/a-1.png', `${SERVER_ORIGIN}/uploads/avatars/a-1.png`],
  [`/assets/${'x'.repeat(300)}`, `${SERVER_ORIGIN}/assets/${'x'.repeat(300)}`],
  [`/assets/${'x'.repeat(301)}`, null],
  ['/uploads/../api/auth/logout', null],
  ['/uploads//evil.example/a.png', null],
  ['/api/me', null],
  [null, null],
  [7, null],
])('the picture %s has the URL %s', (value, url) => {
  expect(resolveMediaUrl(value)).toBe(url);
});
