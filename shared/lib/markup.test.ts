import { expect, test } from 'vitest';
import { esc, html, trustedMarkup } from './markup';

test('every inserted text is escaped, markup is not', () => {
  const name = `<img src=x onerror='a("&")'>`;
  const item = html`<li title="${name}">${name}</li>`;
  const escaped = '&lt;img src=x onerror=&#39;a(&quot;&amp;&quot;)&#39;&gt;';
  expect(String(item)).toBe(`<li title="${escaped}">${escaped}</li>`);
  expect(String(html`<ul>${[item, trustedMarkup('<hr>')]}</ul>`)).toBe(`<ul>${item}<hr></ul>`);
});

test('absent values insert nothing, and zero is a value', () => {
  expect(String(html`[${null}${undefined}${false}${0}]`)).toBe('[0]');
  expect(esc(null)).toBe('');
});
