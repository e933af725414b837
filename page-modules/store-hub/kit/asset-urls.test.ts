/*
 * Tests which picture URLs each of the three checks lets through, and with which origin in front.
 * The origin is shared module state, so each case sets its own and it is cleared after every test.
 */
import { afterEach, expect, test } from 'vitest';
import { displayImageUrl, safeImageUrl, safeMediaUrl, setAssetOrigin } from './asset-urls';

const ORIGIN = 'https://play.example';

afterEach(() => setAssetOrigin(null));

const MEDIA = '/uploads/shop-media/s-1/0123456789abcdef0123456789abcdef.png';
const LOGO = '/uploads/shops/lantern.png';

test.each([
  ['a logo', LOGO, true, false, true],
  ['a logo with a dot and capitals', ' /uploads/shops/a.b.PNG ', true, false, false],
  ['a picture of the library', MEDIA, true, true, true],
  ['one in a folder above', '/uploads/shop-media/../x.png', false, false, false],
  ['no picture', '/uploads/shops/a.svg', false, false, false],
  ['nothing', null, false, false, false],
])('URL of %s', (_, value, isImage, isMedia, isShownOnTvs) => {
  // Trailing slashes are stripped, so the addresses below have a single slash after the host.
  setAssetOrigin(`${ORIGIN}//`);
  const address = ORIGIN + String(value).trim();
  expect(safeImageUrl(value)).toBe(isImage ? address : '');
  expect(safeMediaUrl(value)).toBe(isMedia ? address : '');
  expect(displayImageUrl(String(value))).toBe(isShownOnTvs ? address : '');
});

test('pictures from other origins are allowed on pages, but not on TVs', () => {
  // An origin with a path is refused, which leaves the origin empty, so the logo comes back as a
  // bare path.
  setAssetOrigin(`${ORIGIN}/path`);
  expect(safeImageUrl(LOGO)).toBe(LOGO);
  const elsewhere = 'https://pictures.example/a.png';
  expect([safeImageUrl(elsewhere), safeMediaUrl(elsewhere), displayImageUrl(elsewhere)]).toEqual([
    elsewhere,
    '',
    '',
  ]);
  expect(safeImageUrl('https://a" onerror="x')).toBe('');
});
