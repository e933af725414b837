/*
 * Checks the short links and picture URLs that the console builds for the desktop client, whose
 * origin comes from `serverOrigin`.
 */
import { expect, test } from 'vitest';
import { installModule } from '#shared/lib/qlmr';
import { SHORT_LINK_ORIGIN } from '#shared/links/origins';
import { shortLinkModule } from '#shared/links/page-module';
import { consoleMediaUrl, consoleShortLink } from './console-links';

const desktop = (serverOrigin: string) => ({ isDesktop: true, serverOrigin });

test('short links come from the shortLink library if the page has it', () => {
  // The slash at the end must be dropped, or the link would contain `//r/`.
  const host = desktop('http://localhost:4000/');
  expect(consoleShortLink(host, 'r', 'AB12')).toBe('http://localhost:4000/r/AB12');
  // The order counts: the line above needs the page without the library. Afterwards "AB-12" shows
  // that a code the library gives no link for still gets the fallback.
  installModule('shortLink', shortLinkModule(), 'replace');
  expect(consoleShortLink(host, 'r', 'AB12')).toBe(`${SHORT_LINK_ORIGIN}/r/AB12`);
  expect(consoleShortLink(host, 'r', 'AB-12')).toBe('http://localhost:4000/r/AB-12');
});

test.each([
  [' https://a.example/b.png ', 'https://a.example/b.png'],
  ['/uploads/a.png', 'http://localhost/uploads/a.png'],
  ['/uploads/../api/auth/logout', ''],
  ['javascript:alert(1)', ''],
  [null, ''],
])('the URL of the picture %j is %j', (value, url) => {
  expect(consoleMediaUrl(desktop('http://localhost'), value)).toBe(url);
});
