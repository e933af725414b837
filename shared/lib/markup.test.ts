/*
 * Checks how `html` treats inserted values and line breaks, and how `wordsOf` reduces its result
 * to text.
 */
import { expect, test } from 'vitest';
import { esc, html, trustedMarkup, wordsOf } from './markup';

test('inserted texts are escaped, inserted markup is not', () => {
  const name = `<img src=x onerror='a("&")'>`;
  const item = html`<li title="${name}">${name}</li>`;
  const escaped = '&lt;img src=x onerror=&#39;a(&quot;&amp;&quot;)&#39;&gt;';
  expect(String(item)).toBe(`<li title="${escaped}">${escaped}</li>`);
  expect(String(html`<ul>${[item, trustedMarkup('<hr>')]}</ul>`)).toBe(`<ul>${item}<hr></ul>`);
});

test('null, undefined and false insert nothing, but 0 does', () => {
  expect(String(html`[${null}${undefined}${false}${0}]`)).toBe('[0]');
  expect(esc(null)).toBe('');
});

test('ARIA attributes with the value false are written out', () => {
  const isOpen = false;
  // Only the ARIA state keeps its `false`; in `title` the same value inserts nothing.
  expect(String(html`<b aria-expanded="${isOpen}" title="${isOpen}">`)).toBe(
    '<b aria-expanded="false" title="">',
  );
});

test('line breaks between elements are removed, but not those within texts and tags', () => {
  const markup = html`
    <p class="a"
      ${html`id="b"`}
      title="c">
      ${'Two'}
      <b>words</b> and
      more
    </p>
  `;
  // The line breaks inside the tag and beside "and" and "more" survive, so runs of whitespace are
  // reduced to one space before comparing.
  expect(String(markup).replace(/\s+/g, ' ')).toBe(
    '<p class="a" id="b" title="c">Two<b>words</b> and more </p>',
  );
});

test('wordsOf turns markup into plain text for an attribute', () => {
  // The inserted `<Soup>` is already escaped when `wordsOf` strips tags, so it stays as text. The
  // quotes around "good" are literal markup and are escaped only by `wordsOf`.
  const title = html`<svg><path d=""/></svg>A "good"
    <b>${'<Soup> & "bread"'}</b>`;
  expect(String(html`<p title="${wordsOf(title)}">`)).toBe(
    '<p title="A &quot;good&quot; &lt;Soup&gt; &amp; &quot;bread&quot;">',
  );
});
