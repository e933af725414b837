// @vitest-environment node
import { fileURLToPath } from 'node:url';
import { chromium, type Page } from 'playwright-core';
import { build } from 'vite';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { findBrowser } from '../../../desktop/platform/chromium/find-browser.mjs';

/** Browsers repair broken markup in their own ways, which attacks exploit, so these tests run in a real browser. */
let page: Page;

// Bundles the cleaner in memory as a script that puts its exports into the global `cleaner`, and
// loads it into the page that all tests share. `configFile: false` keeps the project's own Vite
// settings out of it.
beforeAll(async () => {
  // `build` returns one result or a list of them; `flat` makes a list of either.
  const [bundle] = [
    await build({
      configFile: false,
      logLevel: 'error',
      build: {
        write: false,
        lib: {
          entry: fileURLToPath(new URL('clean-html.ts', import.meta.url)),
          formats: ['iife'],
          name: 'cleaner',
        },
      },
    }),
  ].flat();
  if (!bundle || !('output' in bundle)) throw new Error('Vite returned no bundle');
  // Without a path, Playwright looks for a browser that it has installed itself.
  const browser = await chromium.launch({ executablePath: findBrowser() ?? undefined });
  page = await browser.newPage();
  await page.addScriptTag({ content: bundle.output[0].code });
});

afterAll(() => page.context().browser()?.close());

// Null as the third value means that the markup must come out exactly as it went in. In the link
// to a script, `&#10;` stands for a line break, which browsers ignore within a scheme, so
// comparing the plain text with "javascript:" wouldn't be enough.
test.each([
  ['structure stays', '<h2>1. You</h2><ul><li><b>Play</b> fair</li></ul>', null],
  [
    'numbering and tables stay',
    '<ol start="4"><li>a</li></ol><table><tbody><tr><td colspan="2">b</td></tr></tbody></table>',
    null,
  ],
  ['scripts are removed with their content', '<p>a</p><script>alert(1)</script>', '<p>a</p>'],
  ['event handlers are removed', '<p onclick="alert(1)">a</p>', '<p>a</p>'],
  [
    'pictures and frames are removed',
    'a<img src="x" onerror="alert(1)"><iframe src="https://a.example"></iframe>',
    'a',
  ],
  ['forms are removed, their text stays', '<form action="/x"><label>a</label></form>', 'a'],
  ['styles, ids and classes are removed', '<p style="position:fixed" id="root" class="x">a</p>', '<p>a</p>'],
  [
    'web links open in a new window',
    '<a href="https://a.example/" target="_self">a</a>',
    '<a href="https://a.example/" target="_blank" rel="noopener noreferrer">a</a>',
  ],
  ['links to scripts lose their address', '<a href="java&#10;script:alert(1)">a</a>', '<a>a</a>'],
  [
    'links to routes of the client lose their address',
    '<a href="#/settings">a</a><a href="//a.example">b</a>',
    '<a>a</a><a>b</a>',
  ],
])('%s', async (_, html, cleaned) => {
  // The call is evaluated in the page as source text. `JSON.stringify` makes a string literal of
  // the markup, so that its quotes don't end the expression.
  const result = await page.evaluate(`cleaner.cleanHtml(${JSON.stringify(html)})`);
  expect(result).toBe(cleaned ?? html);
});

test('links that are no web address are resolved by `hrefWithin`, or lose their address', async () => {
  const html = '<a href="#setup">a</a><a href="https://a.example/">b</a><a href="/else">c</a>';
  // Written as text because it has to run in the page, where a function of the test process can't
  // be called.
  const hrefWithin = `(href) => (href === '#setup' ? '#/rules?section=setup' : null)`;
  const cleaned = await page.evaluate(`cleaner.cleanHtml(${JSON.stringify(html)}, ${hrefWithin})`);
  // The resolved link stays in the same window, without `target`. The web link keeps its address
  // although `hrefWithin` would give null for it, and "/else" loses its address because of that
  // null.
  expect(cleaned).toBe(
    '<a href="#/rules?section=setup">a</a>' +
      '<a href="https://a.example/" target="_blank" rel="noopener noreferrer">b</a><a>c</a>',
  );
});
