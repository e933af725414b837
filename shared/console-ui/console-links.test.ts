/*
 * Checks the addresses that the console hands out for a given server: short links to share, and
 * pictures to show.
 */
import { expect, test } from 'vitest';
import { installModule } from '#shared/lib/qlmr';
import { DEFAULT_SERVER_ORIGIN, SHORT_LINK_ORIGIN } from '#shared/links/origins';
import { shortLinkModule } from '#shared/links/page-module';
import { consoleMediaUrl, consoleShortLink } from './console-links';

const desktop = (serverOrigin: string) => ({ isDesktop: true, serverOrigin });

test('short links name the short domain for the online service, and any other service itself', () => {
  // The origin ends in a slash on purpose: the link below must not contain two in a row.
  const local = desktop('http://localhost:4000/');
  expect(consoleShortLink(desktop(DEFAULT_SERVER_ORIGIN), 'r', 'AB12')).toBe(
    `${DEFAULT_SERVER_ORIGIN}/r/AB12`,
  );
  // The order matters: the expectation above needs the module to be absent, and the next one needs
  // it installed to get the short domain.
  installModule('shortLink', shortLinkModule, { whenPresent: 'replace' });
  expect(consoleShortLink(desktop(DEFAULT_SERVER_ORIGIN), 'r', 'AB12')).toBe(`${SHORT_LINK_ORIGIN}/r/AB12`);
  expect(consoleShortLink(local, 'r', 'AB12')).toBe('http://localhost:4000/r/AB12');
});

test.each([
  [' https://a.example/b.png ', 'https://a.example/b.png'],
  ['/uploads/a.png', 'http://localhost/uploads/a.png'],
  ['/uploads/../api/auth/logout', ''],
  ['javascript:alert(1)', ''],
  [null, ''],
])('the picture %j lies at %j', (value, url) => {
  // Spaces are trimmed and a path under /uploads/ is completed with the server's origin. A path
  // that climbs out of it, a script address or null gives an empty text.
  expect(consoleMediaUrl(desktop('http://localhost'), value)).toBe(url);
});
