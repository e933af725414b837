/*
 * Checks which URLs count as the client page and which may get permissions, by asking two address
 * sets the same questions. Both share one server and page file, but only `development` has a
 * `devOrigin`, so each table row holds a URL, the packaged answer and the development answer. The
 * addresses are only compared, so neither the file nor the servers have to exist.
 */
import { describe, expect, test } from 'vitest';
import { pageAddresses } from './addresses';

const shared = { serverOrigin: 'https://play.example', pageFile: '/app/page/index.html', devRoute: '' };
const packaged = pageAddresses({ ...shared, devOrigin: null });
const development = pageAddresses({ ...shared, devOrigin: 'http://localhost:5173', devRoute: '/#/lobbies' });

describe('the client page', () => {
  test.each([
    ['file:///app/page/index.html', true, false],
    ['file:///app/page/index.html?a=1#/broadcast', true, false],
    ['file:///app/page/other.html', false, false],
    ['file:///etc/passwd', false, false],
    ['http://localhost:5173/#/broadcast', false, true],
    ['http://localhost:5174/', false, false],
    ['https://play.example/', false, false],
    ['not an address', false, false],
  ])('%s is its URL: in a packaged build %s, in development %s', (url, inPackaged, inDevelopment) => {
    expect(packaged.isAppUrl(url)).toBe(inPackaged);
    expect(development.isAppUrl(url)).toBe(inDevelopment);
  });

  test('is opened from a file or from the development server', () => {
    expect(packaged.mainWindow).toBe('file:///app/page/index.html');
    expect(packaged.broadcastWindow).toBe('file:///app/page/index.html#/broadcast');
    expect(development.mainWindow).toBe('http://localhost:5173/#/lobbies');
    // `devRoute` affects the main window only; the broadcast route is appended to the bare page
    // address.
    expect(development.broadcastWindow).toBe('http://localhost:5173/#/broadcast');
  });
});

// Whole origins are compared, so a host that merely begins with the server's name is refused. A
// `data:` URL has the origin `'null'`, which must not match either.
test.each([
  ['https://play.example/some/page', true, true],
  ['https://play.example.evil.example', false, false],
  ['file:///app/page/index.html', true, false],
  ['http://localhost:5173', false, true],
  ['data:text/html,hello', false, false],
  ['', false, false],
])('%s may get permissions: in a packaged build %s, in development %s', (url, inPackaged, inDevelopment) => {
  expect(packaged.isAllowedPermissionOrigin(url)).toBe(inPackaged);
  expect(development.isAllowedPermissionOrigin(url)).toBe(inDevelopment);
});
